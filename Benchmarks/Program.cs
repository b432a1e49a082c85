/*
 * Sets the invariant culture for every thread, then runs the catalogue with the arguments.
 */
using System.Globalization;
using Benchmarks;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
return await Catalogue.RunAsync(args);
