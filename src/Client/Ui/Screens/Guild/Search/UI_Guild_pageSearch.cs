/*
 * Pages through the guilds that the server finds and sends applications to them. A new search or
 * sort order starts over in CB_refresh; CB_nextPage shows a kept page or lets Fetch ask for it,
 * and the answer goes through Take to ShowPage. The last page is known only once a page comes back
 * with fewer than four guilds; until then its index is Undetermined.
 */
namespace Kazro.Client.Ui;

/// <summary>In which order the server gives the guilds that it finds.</summary>
public enum EnumGuildSearchSort { Score = 1, Member, Lv }

/// <summary>Guilds to apply to, page by page. Pages that were fetched are kept.</summary>
public sealed class UI_Guild_pageSearch : GuildPage
{
    const int _NUMBER_PER_PAGE = 4, Undetermined = int.MaxValue;

    public InputField uiInput_search;
    public UICtrl_searchGuild uiCtrl_searchResult;
    public SceneObject uiObj_btnPreSearchPage, uiObj_btnNextSearchPage, uiObj_sortExpand, uiObj_nothing;
    public Label uiLabel_nowSort;
    public UI_Guild_pageSearch__createGuild uiScript_createGuild;

    EnumGuildSearchSort _nowSortType;
    int _nowPageInedx, _nowPageMaxIndex;
    /// <summary>Each search has a list of its own: by it the answers to an earlier one are known.</summary>
    List<ProtoData_Guild__search[]> _llNowSearchPages = [];

    ProtoData_Guild__search[] NowPage => _llNowSearchPages.ElementAtOrDefault(_nowPageInedx) ?? [];

    public override void Init()
    {
        uiCtrl_searchResult.ClearComponent();
        uiInput_search.Value = "";
        uiScript_createGuild.Object.Active = false;
        // Sets the order without fetching, so CB_refresh sends the one request, with the input
        // already emptied.
        ShowSort(EnumGuildSearchSort.Score);
        CB_refresh();
    }

    public void CB_search() => CB_refresh();

    public void CB_refresh()
    {
        _nowPageInedx = 0;
        _nowPageMaxIndex = Undetermined;
        _llNowSearchPages = [];
        uiObj_btnPreSearchPage.Active = uiObj_btnNextSearchPage.Active = false;
        Fetch();
    }

    public void CB_nextPage()
    {
        if (_nowPageInedx >= _nowPageMaxIndex) return;
        // The index moves on before the page is there; if it turns out empty or the request fails,
        // the answer moves it back.
        if (++_nowPageInedx < _llNowSearchPages.Count) ShowPage();
        else Fetch();
    }

    public void CB_prePage()
    {
        if (_nowPageInedx == 0) return;
        _nowPageInedx--;
        ShowPage();
    }

    public void CB_sort() => uiObj_sortExpand.Active = true;
    public void CB_closeSort() => uiObj_sortExpand.Active = false;
    public void CB_sort1() => Sort(EnumGuildSearchSort.Member);
    public void CB_sort2() => Sort(EnumGuildSearchSort.Lv);
    public void CB_sort3() => Sort(EnumGuildSearchSort.Score);

    public void CB_create() => uiScript_createGuild.Open();

    /// <summary>
    /// Takes the guilds of the shown page that have no application yet. If none are left,
    /// CallBack_joinRequest ends at the empty list.
    /// </summary>
    public void CB_quickJoinRequest() =>
        CallBack_joinRequest([.. NowPage.Select(static guild => guild.id).Except(UI_Guild.ListRequestedGuildId)]);

    public void CallBack_joinRequest(List<int> in_requestIds)
    {
        if (in_requestIds.Count == 0) return;
        // Marked before the answer, so the buttons react at once. Proto_Guild__joinRequest takes
        // the marks back if the waiting time forbids the application or the server refuses it.
        UI_Guild.MarkRequested(in_requestIds, true);
        UI_Guild.Proto_Guild__joinRequest(in_requestIds);
    }

    void Sort(EnumGuildSearchSort sort)
    {
        // Compared before ShowSort overwrites the old order; choosing the same one again only
        // closes the menu.
        bool isOther = sort != _nowSortType;
        ShowSort(sort);
        if (isOther) CB_refresh();
    }

    void ShowSort(EnumGuildSearchSort sort)
    {
        _nowSortType = sort;
        uiLabel_nowSort.Key = sort switch
        {
            EnumGuildSearchSort.Member => "UI_Guild__searchSort1",
            EnumGuildSearchSort.Lv => "UI_Guild__searchSort2",
            _ => "UI_Guild__searchSort3",
        };
        CB_closeSort();
    }

    void Fetch()
    {
        List<ProtoData_Guild__search[]> pages = _llNowSearchPages;
        // Captured, because the player can leaf back before the answer comes.
        int asked = _nowPageInedx;
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Guild__search>(Proto_Guild__search.GetUrl(), (body, errorOrResult) =>
        {
            if (Window is null || pages != _llNowSearchPages) return;
            if (body.RESULT == 1) Take(asked, [.. (body.DATA ?? []).Where(static guild => guild is not null)]);
            else
            {
                Debug.LogError("Response error: " + errorOrResult);
                // Returns to the last page held: with pages 0 and 1 kept and 2 failing, min(2, 1)
                // = 1.
                _nowPageInedx = Math.Min(_nowPageInedx, Math.Max(0, pages.Count - 1));
            }
        }, uiInput_search.Value, (int)_nowSortType, asked, _NUMBER_PER_PAGE);
    }

    void Take(int asked, ProtoData_Guild__search[] guilds)
    {
        // A short page fixes the end. Two guilds on page 3 make 3 the last index, none make it 2,
        // and an empty page 0 gives 0 instead of -1. The upper bound keeps a known end from rising
        // again.
        if (guilds.Length < _NUMBER_PER_PAGE)
            _nowPageMaxIndex = Math.Clamp(guilds.Length > 0 ? asked : asked - 1, 0, _nowPageMaxIndex);
        // A page is kept only if it is the next in line, so leafing back and forth during a fetch
        // can't store it twice.
        if (guilds.Length == 0) UI_FloatText.Tell(Name_FloatText.NoGuild);
        else if (_llNowSearchPages.Count == asked) _llNowSearchPages.Add(guilds);
        // Steps back from an empty page: with 2 asked for and 1 now the last index, page 1 is
        // shown again.
        _nowPageInedx = Math.Min(_nowPageInedx, _nowPageMaxIndex);
        ShowPage();
    }

    void ShowPage()
    {
        uiObj_btnPreSearchPage.Active = _nowPageInedx > 0;
        // Stays active after a full last page, since only the empty page behind it reveals the
        // end.
        uiObj_btnNextSearchPage.Active = _nowPageInedx < _nowPageMaxIndex;
        uiObj_nothing.Active = _llNowSearchPages.Count == 0;
        uiCtrl_searchResult.RefreshData(NowPage);
    }
}
