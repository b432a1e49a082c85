global using System.Numerics;
global using Engine.Frames;
global using Engine.Objects;
