namespace Kazro.Engine;

/// <summary>Base of assets that are nothing but authored fields: <c>sealed class GameVersion : DataAsset</c>.</summary>
[Authored]
public abstract class DataAsset : Asset
{
    internal static DataAsset Read(byte[] data) => (DataAsset)new TreeReader(data).ReadRecord(typeof(DataAsset))!;
}
