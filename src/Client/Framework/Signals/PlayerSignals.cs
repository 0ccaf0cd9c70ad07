/*
 * Declares signals for changes to the player, his buddies, equipment, items, draws, shop and
 * tasks. Values travel as plain numbers, sometimes with the old one beside the new, so a listener
 * can show a change without having stored the earlier state. Where only the new value comes, a
 * listener that wants the difference must remember the last one itself. The Hint signals run both
 * ways: two ask for an evaluation, and HintObjectInstigated reports a path with its state.
 */
namespace Kazro.Client.Framework;

// The signed-in player, what he owns and what he has done.

public delegate void Signal_Player__ActiveTalent(int newAdd);
public delegate void Signal_Player__ClearanceExpChange(int oldNum, int newNum);
public delegate void Signal_Player__ClearanceLevelUp(int in_newLevel);
public delegate void Signal_Player__GotSalary();
/// <summary>Asks for one node of the red-dot tree to be evaluated again.</summary>
public delegate void Signal_Player__HintInstigate(string path);
/// <summary>Asks for the whole red-dot tree to be evaluated again.</summary>
public delegate void Signal_Player__HintInstigateAll();
public delegate void Signal_Player__HintObjectInstigated(string path, bool state);
public delegate void Signal_Player__MasterDataChangeCompositeValue(int oldNum, int newNum);
public delegate void Signal_Player__MasterDataChangeFriendPoint(int newNum);
public delegate void Signal_Player__MasterDataChangeGem(int newNum);
public delegate void Signal_Player__MasterDataChangeGold(int newNum);
public delegate void Signal_Player__MasterDataChangeRmbGem(int newNum);
public delegate void Signal_Player__MasterDataChangeSpiritPoint(int newNum);
/// <summary>
/// The new value comes first, the reverse of MasterDataChangeCompositeValue and ClearanceExpChange.
/// Going from 50 to 44 is raised as (44, 50); a handler written for the other order would compile
/// and read a loss of 6 as a gain.
/// </summary>
public delegate void Signal_Player__MasterDataChangeStamina(int newNum, int oldNum);
public delegate void Signal_Player__MasterDataChangeTalentPoint(int newNum);
public delegate void Signal_Player__MasterSignIn(int count);
public delegate void Signal_Player__MasterSkillLevelUp(int skillId, int skillLevel);
public delegate void Signal_Player__NewSystemOpened(EnumSystemOpen feature);
public delegate void Signal_Player__PortraitChange();
/// <summary>
/// The active buddy may be null, so handlers must cope with a team that has none.
/// </summary>
public delegate void Signal_Player__TeamActivate(Team team, Buddy? active);
public delegate void Signal_Player__UpgradeAwaken();

public delegate void Signal_Buddy__CheckCharacterUnlock();
public delegate void Signal_Buddy__ExpChange(int buddyId, int newNum);
/// <summary>
/// Gives old before new, so newLv - oldLv is the number of levels gained: 3 to 5 gives 2. ExpChange
/// carries the new number only.
/// </summary>
public delegate void Signal_Buddy__LevelChange(int buddyId, int oldLv, int newLv);

public delegate void Signal_Equip__gemReroll(long in_itemId);
/// <summary>A suit bonus became active; carries its size, 2 or 4.</summary>
public delegate void Signal_Equip__suitWear(int in_suitNumber);
public delegate void Signal_Equip__tutorialComplete(int in_tutoId);
/// <summary>
/// Two ids of different width travel together: the long in_itemId and the int in_csvId. An int
/// converts to long silently, so passing the csv id for the item id compiles.
/// </summary>
public delegate void Signal_Equip__upgrade(long in_itemId, int in_csvId, int in_newLevel);

public delegate void Signal_Item__Change(int cItemId);
public delegate void Signal_Item__Increase(long itemId, int increaseNum);
/// <summary>
/// Takes an int csv id where Signal_Item__Increase takes a long item id. They are separate signals,
/// so raising one doesn't reach subscribers of the other.
/// </summary>
public delegate void Signal_Item_Parameter__Increase(int itemCsvId, int increaseNum);

public delegate void Signal_Gacha__freeRecover();
public delegate void Signal_Gacha__lottery(int in_gachaType, int times);
public delegate void Signal_Shop__buy(bool in_exchangeShop);

public delegate void Signal_Task__CheckAutoComplete();
/// <summary>
/// The old value comes first; both are ints, so a swap would turn a gain into a loss.
/// </summary>
public delegate void Signal_Task__GetNewTaskAvtivePoint(int in_old, int in_newPoint);
public delegate void Signal_Task__StepAccept(int in_uniId);
public delegate void Signal_Task__StepComplete(int in_uniId);
public delegate void Signal_Task__TaleComplete(int in_taleId);
