namespace Kazro.Client.Ui;

/// <summary>A page of the settings that may hold changes nobody has saved.</summary>
public interface ISettingSave
{
    bool NeedSave();
    void CB_save();
    void CB_cancel();
}
