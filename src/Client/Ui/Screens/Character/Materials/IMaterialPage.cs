namespace Kazro.Client.Ui;

/// <summary>A page that feeds materials to something: it decides whether one more piece may be chosen.</summary>
public interface IMaterialPage
{
    /// <summary>The player wants one more piece of an entry of the list.</summary>
    void CallBack_ItemChooseAdd(int in_index);

    /// <summary>A piece was taken back.</summary>
    void CallBack_ItemChooseRemove();
}
