using System.Runtime.InteropServices;

namespace Lattix.Util.Device;

/// <summary>
/// Texts as native plugins exchange them: an array of pointers to UTF-16 texts that ends with an empty pointer. A plugin
/// allocates array and texts as task memory; here the texts are global memory.
/// </summary>
public static class NativeUtil
{
    public static int CountArrayElements(nint ptr)
    {
        var count = 0;
        while (ptr != 0 && ReadSlot(ptr, count) != 0)
            count++;
        return count;
    }

    /// <summary>Takes the texts of a plugin and frees its memory.</summary>
    public static string[]? ToStringArray(nint ptr)
    {
        var texts = ToIntPtrArray(ptr);
        return texts is null
            ? null
            : Array.ConvertAll(
                texts,
                text =>
                {
                    var taken = Marshal.PtrToStringUni(text)!;
                    Marshal.FreeCoTaskMem(text);
                    return taken;
                }
            );
    }

    /// <summary>Takes the pointers and frees the array that held them, not what they point to.</summary>
    public static nint[]? ToIntPtrArray(nint ptr)
    {
        if (ptr == 0)
            return null;

        var pointers = new nint[CountArrayElements(ptr)];
        Marshal.Copy(ptr, pointers, 0, pointers.Length);
        Marshal.FreeCoTaskMem(ptr);
        return pointers;
    }

    /// <summary>For a plugin to read; <see cref="FreeStringArray"/> takes it back.</summary>
    public static nint StringArrayToIntPtr(IReadOnlyList<string>? strings)
    {
        if (strings is null)
            return 0;

        var ptr = Marshal.AllocCoTaskMem((strings.Count + 1) * nint.Size);
        for (var i = 0; i < strings.Count; i++)
        {
            var text = Marshal.StringToHGlobalUni(strings[i]);
            WriteSlot(ptr, i, text);
            if (text != 0)
                continue;

            FreeStringArray(ptr);
            throw new ArgumentNullException($"strings[{i}]");
        }

        WriteSlot(ptr, strings.Count, 0);
        return ptr;
    }

    public static void FreeStringArray(nint ptr)
    {
        if (ptr == 0)
            return;

        for (var i = 0; ReadSlot(ptr, i) is var text and not 0; i++)
            Marshal.FreeHGlobal(text);
        Marshal.FreeCoTaskMem(ptr);
    }

    private static nint ReadSlot(nint ptr, int index) => Marshal.ReadIntPtr(ptr, index * nint.Size);

    private static void WriteSlot(nint ptr, int index, nint value) => Marshal.WriteIntPtr(ptr, index * nint.Size, value);
}
