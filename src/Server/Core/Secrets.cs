using System.Security.Cryptography;
using System.Text;

namespace Kazro.Server;

/// <summary>Secrets are made here and kept only as digests.</summary>
static class Secrets
{
    public static string Create() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>For what is too random to be guessed.</summary>
    public static byte[] Digest(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    public static bool Same(byte[] digest, byte[] other) => CryptographicOperations.FixedTimeEquals(digest, other);
}

/// <summary>A password that a player chose, kept so that it can be checked but not read.</summary>
public sealed record Password(byte[] Salt, byte[] Hash)
{
    const int Iterations = 100_000;

    public static Password Create(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return new Password(salt, Derive(password, salt));
    }

    public bool Fits(string password) => Equals(Again(password));

    /// <summary>Another password, kept with the same salt: the two can then be compared at once.</summary>
    public Password Again(string password) => new(Salt, Derive(password, Salt));

    public bool Equals(Password? other) => other is not null && Secrets.Same(Hash, other.Hash);

    public override int GetHashCode() => BitConverter.ToInt32(Hash);

    static byte[] Derive(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA256, 32);
}
