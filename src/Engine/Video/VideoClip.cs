using System.Buffers.Binary;

namespace Kazro.Engine;

/// <summary>
/// Moving pictures with sound: an animated WebP file, which any browser shows. The sound is one more chunk in it, which others
/// skip.
/// </summary>
public sealed class VideoClip(StoredData file, SoundClip? sound) : Asset
{
    const int HeadSize = 12, ChunkHead = 8;

    internal StoredData File => file;
    public SoundClip? Sound => sound;

    static ReadOnlySpan<byte> SoundChunk => "SOND"u8;

    /// <exception cref="InvalidDataException">This is no animated WebP file.</exception>
    public static VideoClip Read(StoredData file)
    {
        if (file.Length < HeadSize || file.Read<uint>(0) != Mark("RIFF"u8) || file.Read<uint>(8) != Mark("WEBP"u8))
            throw new InvalidDataException("this is no WebP file");
        SoundClip? sound = null;
        for (int at = HeadSize; at <= file.Length - ChunkHead;)
        {
            int size = file.Read<int>(at + 4);
            if (size < 0 || size > file.Length - at - ChunkHead) throw new InvalidDataException("it is cut off");
            if (file.Read<uint>(at) == Mark(SoundChunk)) sound = SoundClip.Read(file.Part(at + ChunkHead, size));
            at += ChunkHead + size + size % 2;
        }
        return new VideoClip(file, sound);
    }

    static uint Mark(ReadOnlySpan<byte> letters) => BinaryPrimitives.ReadUInt32LittleEndian(letters);

    /// <summary>Adds a sound, as <see cref="SoundClip.Write"/> gives it, to the pictures of a file.</summary>
    public static byte[] Join(byte[] pictures, byte[] sound)
    {
        byte[] file = [.. pictures, .. SoundChunk, .. BitConverter.GetBytes(sound.Length), .. sound,
            .. new byte[sound.Length % 2]];
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - ChunkHead);
        return file;
    }
}
