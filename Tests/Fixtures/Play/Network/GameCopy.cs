using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Tests.Play.Network;

/// <summary>The assemblies of the game and its tests, loaded once more so that a further device has statics of its own.</summary>
internal sealed class GameCopy
{
    private const BindingFlags InstanceFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Copies are kept for later tests, because compiling the game again takes a second.</summary>
    private static readonly List<GameCopy> Copies = [new(AssemblyLoadContext.Default)];

    private readonly AssemblyLoadContext context;

    private GameCopy(AssemblyLoadContext context) => this.context = context;

    /// <param name="device">The first device, 0, runs the code that the test itself runs in.</param>
    public static GameCopy For(int device)
    {
        while (Copies.Count <= device)
            Copies.Add(new GameCopy(new ProjectLoader()));
        return Copies[device];
    }

    public Type Translate(Type type) => ModuleOf(type).ResolveType(type.MetadataToken);

    public MethodBase Translate(MethodInfo method) => ModuleOf(method).ResolveMethod(method.MetadataToken)!;

    /// <summary>Copies the captured variables that can cross over; those of the game's own types stay null.</summary>
    public object? TranslateClosure(object? closure)
    {
        if (closure is null || context == AssemblyLoadContext.Default)
            return closure;

        var copy = RuntimeHelpers.GetUninitializedObject(Translate(closure.GetType()));
        foreach (var field in closure.GetType().GetFields(InstanceFields))
        {
            var (own, value) = (copy.GetType().GetField(field.Name, InstanceFields)!, field.GetValue(closure));
            if (field.FieldType.IsDefined(typeof(CompilerGeneratedAttribute)))
                own.SetValue(copy, TranslateClosure(value));
            else if (own.FieldType == field.FieldType)
                own.SetValue(copy, value);
        }

        return copy;
    }

    private Module ModuleOf(MemberInfo member) => context.LoadFromAssemblyName(member.Module.Assembly.GetName()).ManifestModule;

    /// <summary>Loads this solution's assemblies anew and shares packages and .NET. Only the former have symbol files beside them.</summary>
    private sealed class ProjectLoader : AssemblyLoadContext
    {
        protected override Assembly? Load(AssemblyName name)
        {
            var path = Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll");
            return File.Exists(Path.ChangeExtension(path, "pdb")) ? LoadFromAssemblyPath(path) : null;
        }
    }
}
