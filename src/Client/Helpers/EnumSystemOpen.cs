namespace Kazro.Client.Helpers;

/// <summary>Features that open as the player gets on.</summary>
public enum EnumSystemOpen
{
    Package = 1, Task, Shop, Friend, Mail, Challenge, Activity, Character, Character_attriubute, Character_skill, Character_awake,
    Character_core, Character_talent, Character_force, Setting, Tale, TaskDele, Trade, DailyGoal, Codex, Gacha, Clearance,
    Announcement, Activity_growth, Clearance_inclevel, Clearance_achieve, Clearance_setheadIcon, Clearance_map,
    Clearance_changeAvatar, Clearance_exchangeCode, Chat, Sweep, AssistCombat, Bubble, BusinessTask, AutoMove, Guild, Rank,
}
