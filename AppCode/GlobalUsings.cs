global using System.Diagnostics.CodeAnalysis;
global using System.Numerics;
global using Engine.Frames;
global using Engine.Maths;
global using Engine.Objects;
global using Lattix.Util.Logging;
global using Lattix.Util.Threading;
