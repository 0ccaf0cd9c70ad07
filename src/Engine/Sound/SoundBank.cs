namespace Kazro.Engine;

/// <summary>Events that come together in one file. Their clips lie beside them in the same bundle.</summary>
public sealed class SoundBank(SoundEvent[] events) : Asset
{
    /// <summary>Its name in its bundle.</summary>
    public const string Index = "bank";

    public IReadOnlyList<SoundEvent> Events => events;

    public byte[] Write()
    {
        using MemoryStream stream = new();
        using (BinaryWriter writer = new(stream))
        {
            writer.Write(events.Length);
            foreach (SoundEvent one in events) one.Write(writer);
        }
        return stream.ToArray();
    }

    internal static SoundBank Read(byte[] data)
    {
        using BinaryReader reader = new(new MemoryStream(data));
        return new SoundBank(SoundEvent.ReadMany(reader, SoundEvent.Read));
    }
}
