namespace Lattix.Util.Encodings;

public static class EndianUtil
{
    /// <summary>Turns the order of the bytes round in place and hands back the same array.</summary>
    public static byte[] Reverse(byte[] data)
    {
        Array.Reverse(data);
        return data;
    }
}
