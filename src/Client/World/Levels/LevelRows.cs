namespace Kazro.Client.World;

/// <summary>What is asked of a level's row in many places.</summary>
public static class LevelRows
{
    public static GameData_Level? Find(int levelId) => Singleton<DataHub>.Get().GetData<GameData_Level>(levelId);

    extension(GameData_Level level)
    {
        public EnumLevelType Kind => (EnumLevelType)level.type;

        /// <summary>An activity's level that can be played again from its result.</summary>
        public bool IsRepeatableActivity =>
            level.Kind is EnumLevelType.Activity_level or (>= EnumLevelType.Gold_level and <= EnumLevelType.BuddyDogFood_level);

        /// <summary>No level has to be won before it, or that one is won.</summary>
        public bool IsReached => level.preLevel < 1 || Singleton<LevelDataManager>.Get().IsLevelPassed(level.preLevel);

        /// <summary>Its number and its title. A name in one piece is all title.</summary>
        public (string Number, string Title) NameParts =>
            level.name.Split('|') is [var number, var title, ..] ? (number, title) : ("", level.name);

        /// <summary>The name as it is written in a sentence.</summary>
        public string FullName => level.name.Replace('|', ' ').Trim();

        /// <summary>The star condition at a place of its list; none where that is empty or unknown.</summary>
        public GameData_LevelStar? StarAt(int index) =>
            level.starCondition.Split('|').ElementAtOrDefault(index) is { Length: > 0 } id
                ? Singleton<DataHub>.Get().GetData<GameData_LevelStar>(GLMisc.ToInt(id))
                : null;

        public bool HasEarned(GameData_LevelStar star) =>
            Singleton<LevelDataManager>.Get().GetLevelChallengeStar(level.ID).Contains(star.ID);

        /// <summary>What one entry costs a line-up, or the player's team.</summary>
        public int CostFor(IReadOnlyList<Buddy?>? lineUp) =>
            Math.Max(0, level.succ_itemnum + GLMisc.GetConsumeDecreaseGain(level.ID, lineUp));

        /// <summary>Whether the player has so much of what the level costs. If not, he is offered a way to get it.</summary>
        public bool CheckCost(int need)
        {
            if (GLMisc.GetMyItemNumber(level.succ_itemid) >= need) return true;
            if (Singleton<DataHub>.Get().GetData<GameData_Item>(level.succ_itemid) is { } item)
                EasyBuy.ShowItemNotEnoughNotify([need], [item]);
            return false;
        }
    }
}
