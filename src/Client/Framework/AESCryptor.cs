using System.Security.Cryptography;

namespace Kazro.Client.Framework;

/// <summary>AES with a 128-bit key over ranges of bytes, chained and padded; the key is random until it is set.</summary>
public sealed class AESCryptor : IDisposable
{
    readonly Aes _aes = Aes.Create();

    public AESCryptor() => _aes.KeySize = 128;

    public void ResetKey(byte[] key, byte[] IV)
    {
        if (key.Length != _aes.Key.Length || IV.Length != _aes.IV.Length)
        {
            Debug.LogError("crypt key length error.");
            return;
        }
        _aes.Key = key;
        _aes.IV = IV;
    }

    public byte[]? Encrypting(byte[] source, int sourceStartIndex, int length) =>
        Transform(_aes.CreateEncryptor, source, sourceStartIndex, length, "Encrypt error: ");

    public byte[]? Decrypting(byte[] source, int sourceStartIndex, int length) =>
        Transform(_aes.CreateDecryptor, source, sourceStartIndex, length, "Decrypt error: ");

    /// <summary>Writes the result into <paramref name="target"/> and returns its length, 0 when it failed.</summary>
    public int Encrypting(byte[] source, int sourceStartIndex, int length, byte[] target, int targetStartIndex) =>
        CopyTo(Encrypting(source, sourceStartIndex, length), target, targetStartIndex, "Copying encrypted data error.");

    public int Decrypting(byte[] source, int sourceStartIndex, int length, byte[] target, int targetStartIndex) =>
        CopyTo(Decrypting(source, sourceStartIndex, length), target, targetStartIndex, "Copying decrypted data error.");

    public void Dispose() => _aes.Dispose();

    static byte[]? Transform(Func<ICryptoTransform> create, byte[] source, int start, int length, string error)
    {
        try
        {
            using ICryptoTransform transform = create();
            return transform.TransformFinalBlock(source, start, length);
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException)
        {
            Debug.LogError(error + e.Message);
            return null;
        }
    }

    static int CopyTo(byte[]? result, byte[] target, int start, string error)
    {
        if (result is null) return 0;
        if (ArrayHelper.Copy(result, 0, target, start, result.Length)) return result.Length;
        Debug.LogError(error);
        return 0;
    }
}
