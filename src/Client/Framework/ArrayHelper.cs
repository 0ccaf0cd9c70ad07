namespace Kazro.Client.Framework;

public static class ArrayHelper
{
    /// <summary>Copies a range of bytes; false, and nothing copied, when it doesn't lie inside both arrays.</summary>
    public static bool Copy(byte[] source, int sourceStartIndex, byte[] target, int targetStartIndex, int length)
    {
        if ((long)sourceStartIndex + length > source.Length || (long)targetStartIndex + length > target.Length) return false;
        Array.Copy(source, sourceStartIndex, target, targetStartIndex, length);
        return true;
    }
}
