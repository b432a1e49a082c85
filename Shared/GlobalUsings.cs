global using System.Diagnostics.CodeAnalysis;
global using System.Numerics;
global using Engine.Maths;
global using Engine.Objects;
global using Engine.Rendering;
global using Engine.Rendering.Particles;
