using System.Runtime.CompilerServices;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>The failure of an operation that a test double does not fake.</summary>
internal static class Unfaked
{
    public static NotSupportedException Call([CallerMemberName] string operation = "") =>
        new($"The test double does not fake {operation}.");
}
