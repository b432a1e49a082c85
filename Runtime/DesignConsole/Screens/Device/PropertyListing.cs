using System.Collections;
using System.Reflection;
using Lattix.Util.Text;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Describes an object by its public properties, a line each, in the order of their names.</summary>
internal static class PropertyListing
{
    /// <param name="indent">Stands before each value that could be read.</param>
    /// <param name="except">Properties that are named but not read.</param>
    public static IEnumerable<string> Describe(object instance, string indent = "", params string[] except) =>
        instance
            .GetType()
            .GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .OrderBy(static property => property.Name, StringComparer.CurrentCulture)
            .SelectMany(property =>
                except.Contains(property.Name) ? [$"<b>{property.Name}</b> skipped"] : Describe(instance, property, indent)
            );

    private static string[] Describe(object instance, PropertyInfo property, string indent)
    {
        try
        {
            var value = property.GetValue(instance);
            if (value is not IList list)
                return [$"{indent}<b>{property.Name}</b>: {value.SafeToString()}"];

            var elements = list.Cast<object?>().Select((element, index) => $"{indent, 2}[{index}]: {element.SafeToString()}");
            return [$"{indent}<b>{property.Name}</b>: {list.Count} entries", .. elements];
        }
        catch (ArgumentException)
        {
            return [$"<b>{property.Name}</b> getter not found"];
        }
        catch (Exception failure)
        {
            return [$"<b>{property.Name}</b> Exception: {(failure.InnerException ?? failure).Message}"];
        }
    }
}
