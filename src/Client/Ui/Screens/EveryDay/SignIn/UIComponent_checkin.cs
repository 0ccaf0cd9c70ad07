namespace Kazro.Client.Ui;

/// <summary>A day of the month's check-in.</summary>
public sealed class UIComponent_checkin : UIComponentBase
{
    public UIComponent_item _Item;
    public SceneObject _siginObj;

    public override void Reset() { }

    public void Init(int in_itemCsvid, int itemnum, int star, int level, bool isSigin)
    {
        Prizes.Show(_Item, Belongings.Record(in_itemCsvid, itemnum, star, level));
        _siginObj.Active = isSigin;
    }
}
