namespace Kazro.Game.Tests;

/// <summary>The ways through the character screens, as a player goes them.</summary>
static class Pages
{
    public const int Gold = 2, FirstMaterial = 0, FirstLevel = 1101;

    extension(RealGame game)
    {
        public Buddy Hero => game.Master.BuddySubSystem.Main!;
        public PackageSystem Bag => game.Master.PackageSubSystem;

        public UI_Character OpenSheet(int buddyId)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character);
            UI_Character sheet = game.UntilScreen<UI_Character>(Name_UI.UI_Character);
            game.Do($"UIComponent_buddy_{buddyId - 1}");
            return sheet;
        }

        /// <summary>Presses one after the other, at leisure: numbers have counted up and a further press counts.</summary>
        public void Do(params string[] names)
        {
            foreach (string name in names)
            {
                game.Click(name);
                game.Settle();
                game.Seconds(0.8);
            }
        }

        public void Choose(int material) => game.Do($"UIComponent_equipUpgrade_{material}");

        /// <summary>The number that a label shows, whatever its colour.</summary>
        public int Number(string name) =>
            int.Parse(System.Text.RegularExpressions.Regex.Replace(game.Text(name), @"\[[^\]]*\]", ""));
    }

    public static T Page<T>() where T : UIBase => UIMgr.GetUI<T>(typeof(T).Name)!;
}
