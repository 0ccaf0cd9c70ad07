namespace Kazro.Client.Ui;

/// <summary>A step of a tale: what happened in it, once the player has come so far.</summary>
public sealed class UIComponent_taleDetailBlock : UIComponentBase
{
    const int BLOCK_BASE_HEIGHT = 102, Bg_START_HEIGHT = 124, DESC_START_HEIGHT = 76;

    public SceneObject uiObj_explored, uiObj_unexplored;
    public Label uiLabel_number, uiLabel_desc;
    public Sprite uiSprite_descBg, uiSprite_unexploredBg;

    public int BlockHeight { get; private set; } = BLOCK_BASE_HEIGHT;

    public override void Reset() { }

    public void Init(GameData_TaleStory row, int in_number)
    {
        bool isExplored = TaleManager.StatusOf(row.stepID) is EnumTaskStepStatus.Completed or EnumTaskStepStatus.Processing;
        uiObj_explored.Active = isExplored;
        uiObj_unexplored.Active = !isExplored;
        uiLabel_desc.Text = row.stepDesc.Replace('^', '\n');
        uiLabel_number.Text = $"{in_number}.";
        uiSprite_descBg.Height = uiLabel_desc.Height + Bg_START_HEIGHT - DESC_START_HEIGHT;
        BlockHeight = (int)(isExplored ? uiSprite_descBg : uiSprite_unexploredBg).Height;
    }
}
