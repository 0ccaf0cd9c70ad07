using System.Numerics;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>All movements of one kind of skeleton. Models that share the skeleton share the set.</summary>
public sealed class AnimationSet : Asset
{
    /// <summary>Names of the bones, parents first.</summary>
    public string[] Bones = [];
    /// <summary>Which of the bones clips may also carry along or stretch.</summary>
    public int[] Carried = [], Stretched = [];
    public AnimationClip[] Clips = [];

    internal static AnimationSet Read(byte[] data)
    {
        var reader = new BinaryReader(new MemoryStream(data));
        var set = new AnimationSet { Bones = new string[reader.ReadInt32()] };
        for (int i = 0; i < set.Bones.Length; i++) set.Bones[i] = reader.ReadString();
        set.Carried = ReadArray<int>(reader);
        set.Stretched = ReadArray<int>(reader);
        set.Clips = new AnimationClip[reader.ReadInt32()];
        for (int i = 0; i < set.Clips.Length; i++) set.Clips[i] = ReadClip(reader);
        return set;
    }

    internal byte[] Write()
    {
        var data = new MemoryStream();
        var writer = new BinaryWriter(data);
        writer.Write(Bones.Length);
        foreach (string bone in Bones) writer.Write(bone);
        WriteArray(writer, Carried);
        WriteArray(writer, Stretched);
        writer.Write(Clips.Length);
        foreach (AnimationClip clip in Clips)
        {
            writer.Write(clip.Name);
            writer.Write(clip.Length);
            writer.Write(clip.Frames);
            writer.Write(clip.Events.Length);
            foreach (AnimationEvent happening in clip.Events)
            {
                writer.Write(happening.Time);
                writer.Write(happening.Text);
            }
            WriteArray(writer, Array.ConvertAll(clip.Turns, static q => new Turn(q)));
            WriteArray(writer, clip.Places);
            WriteArray(writer, clip.Sizes);
        }
        return data.ToArray();
    }

    static AnimationClip ReadClip(BinaryReader reader)
    {
        var clip = new AnimationClip
        {
            Name = reader.ReadString(),
            Length = reader.ReadSingle(),
            Frames = reader.ReadInt32(),
            Events = new AnimationEvent[reader.ReadInt32()]
        };
        for (int i = 0; i < clip.Events.Length; i++)
            clip.Events[i] = new AnimationEvent(reader.ReadSingle(), reader.ReadString());
        clip.Turns = Array.ConvertAll(ReadArray<Turn>(reader), static turn => turn.Value);
        clip.Places = ReadArray<Vector3>(reader);
        clip.Sizes = ReadArray<Vector3>(reader);
        return clip;
    }

    /// <summary>A rotation in half its size: most of what a set holds are these.</summary>
    readonly struct Turn(Vector4 q)
    {
        readonly short _x = Pack(q.X), _y = Pack(q.Y), _z = Pack(q.Z), _w = Pack(q.W);

        public Vector4 Value
        {
            get
            {
                float length = MathF.Sqrt((float)_x * _x + (float)_y * _y + (float)_z * _z + (float)_w * _w);
                return new Vector4(_x / length, _y / length, _z / length, _w / length);
            }
        }

        static short Pack(float part) => (short)MathF.Round(Math.Clamp(part, -1, 1) * short.MaxValue);
    }

    static T[] ReadArray<T>(BinaryReader reader) where T : unmanaged
    {
        var array = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(array.AsSpan()));
        return array;
    }

    static void WriteArray<T>(BinaryWriter writer, T[] array) where T : unmanaged
    {
        writer.Write(array.Length);
        writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }
}
