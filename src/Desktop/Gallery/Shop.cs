/*
 * Opens the shop at one of its tabs by a path given to HelperGotoUI, and shows a skin by pressing
 * through from the skins tab to its preview.
 */
using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The shop's tabs, and a skin that is tried on.</summary>
static class ShopSamples
{
    public static void UI_Shop() => HelperGotoUI.Go("商店/1", true);
    public static void UI_Shop__exchange() => HelperGotoUI.Go("商店切页/Exchange/0", true);
    public static void UI_Shop__gifts() => HelperGotoUI.Go("礼包", true);
    public static void UI_Shop__skins() => HelperGotoUI.Go("外观", true);
    public static void UI_Shop__event() => HelperGotoUI.Go("商店切页/Activity/0", true);

    public static IEnumerator UI_SkinShow()
    {
        UI_Shop__skins();
        yield return Settle();
        // Row 51 must be on the skins tab, and selecting it must bring up the tooltip at once,
        // because the next step uses it without waiting.
        UIMgr.GetUI<UI_Shop>(Name_UI.UI_Shop)!.ShopList.Find(51)!.CB_select();
        UIMgr.GetUI<UI_Tooltip_item>(Name_UI.UI_Tooltip_item)!.CB_preview();
    }
}
