namespace Kazro.Client.Combat;

// The numbers in which trees keep their own counts and times. The game reads none of them.
public sealed partial class DCombatCore
{
    const int FirstManualCount = 1000;

    /// <summary>One for all fighters: monsters take turns by it.</summary>
    public static int isManualCount = FirstManualCount;

    [NotAuthored]
    public int atk_count_01, atk_count_02, atk_count_03, atk_count_04, atk_count_05,
        atk_count_common, atk_count_status;
    [NotAuthored] public int atk_count_01_now, atk_count_02_now, atk_count_03_now, atk_count_04_now, atk_count_05_now;
    [NotAuthored] public int atk_time_01, atk_time_02, atk_time_03, atk_time_05;
    [NotAuthored] public int common_CD, common_CD_now, first_CD, first_CD_now;
    [NotAuthored] public int isAddHP, isAfterChange, isChangeReady, isRunTo, numRandom;

    int atk_01_first_CD, atk_02_first_CD, atk_03_first_CD, atk_04_first_CD, atk_05_first_CD;
    int atk_01_first_CD_now, atk_02_first_CD_now, atk_03_first_CD_now, atk_04_first_CD_now, atk_05_first_CD_now;
    int atk_time_04;

    /// <summary>Every battle begins alike, whatever was fought before it.</summary>
    public static void ResetShared() => isManualCount = FirstManualCount;

    public int _get_atk_01_first_CD() => atk_01_first_CD;
    public void _set_atk_01_first_CD(int value) => atk_01_first_CD = value;
    public int _get_atk_01_first_CD_now() => atk_01_first_CD_now;
    public void _set_atk_01_first_CD_now(int value) => atk_01_first_CD_now = value;
    public int _get_atk_02_first_CD() => atk_02_first_CD;
    public void _set_atk_02_first_CD(int value) => atk_02_first_CD = value;
    public int _get_atk_02_first_CD_now() => atk_02_first_CD_now;
    public void _set_atk_02_first_CD_now(int value) => atk_02_first_CD_now = value;
    public int _get_atk_03_first_CD() => atk_03_first_CD;
    public void _set_atk_03_first_CD(int value) => atk_03_first_CD = value;
    public int _get_atk_03_first_CD_now() => atk_03_first_CD_now;
    public void _set_atk_03_first_CD_now(int value) => atk_03_first_CD_now = value;
    public int _get_atk_04_first_CD() => atk_04_first_CD;
    public void _set_atk_04_first_CD(int value) => atk_04_first_CD = value;
    public int _get_atk_04_first_CD_now() => atk_04_first_CD_now;
    public void _set_atk_04_first_CD_now(int value) => atk_04_first_CD_now = value;
    public int _get_atk_05_first_CD() => atk_05_first_CD;
    public void _set_atk_05_first_CD(int value) => atk_05_first_CD = value;
    public int _get_atk_05_first_CD_now() => atk_05_first_CD_now;
    public void _set_atk_05_first_CD_now(int value) => atk_05_first_CD_now = value;
    public int _get_atk_time_04() => atk_time_04;
    public void _set_atk_time_04(int value) => atk_time_04 = value;
}
