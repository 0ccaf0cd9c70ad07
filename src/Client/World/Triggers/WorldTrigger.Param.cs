namespace Kazro.Client.World;

public sealed partial class WorldTrigger
{
    /// <summary>What scene logic is given, by slot. A slot that isn't there reads as 0, empty or none.</summary>
    [Authored]
    public sealed class Param
    {
        public int[] intParams = [];
        public float[] floatParams = [];
        public string[] stringParams = [];
        public AssetPath[] assetParams = [];
        public SceneObject?[] goParams = [];
        [NotAuthored] public object?[] miscParams = [];

        public int GetInt(int index) => At(intParams, index);
        public float GetFloat(int index) => At(floatParams, index);
        public string GetString(int index) => At(stringParams, index) ?? "";
        public AssetPath? GetAssetPath(int index) => At(assetParams, index);
        public SceneObject? GetGameObject(int index) => At(goParams, index).OrNull();
        public T? GetObject<T>(int index) => At(miscParams, index) is T found ? found : default;

        public void AddObject(object? item) => miscParams = [.. miscParams, item];

        internal void CopyFrom(Param other)
        {
            Copy(other.intParams, ref intParams);
            Copy(other.floatParams, ref floatParams);
            Copy(other.stringParams, ref stringParams);
            Copy(other.assetParams, ref assetParams);
            Copy(other.goParams, ref goParams);
            Copy(other.miscParams, ref miscParams);
        }

        // Bullets do this at every shot: no new array where the old one fits.
        static void Copy<T>(T[] from, ref T[] to)
        {
            if (to.Length == from.Length) Array.Copy(from, to, from.Length);
            else to = [.. from];
        }

        static T? At<T>(T[] slots, int index) => (uint)index < slots.Length ? slots[index] : default;
    }
}
