namespace Kazro.Client.Ui;

/// <summary>Chooses the two teams of the offline arena: each press on a seat takes the next buddy who is free.</summary>
public sealed class UI_StandalonePK : UIBase
{
    /// <summary>The red seats, then the blue ones.</summary>
    public Label[] uiArrLabel_names = [];
    public TextureWidget[] uiArrTex_faces = [];

    /// <summary>Buddy ids; 0 is nobody.</summary>
    readonly int[] _seats = new int[StandalonePKManager.Sides * Team.Seats];
    List<GameData_Buddy> _buddies = [];

    public override void Init()
    {
        base.Init();
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Buddy> rows);
        _buddies = rows.FindAll(static row => row.ID <= HelperGotoUI.LastPlayable);
        for (int i = 0; i < _seats.Length; i++) _seats[i] = _buddies[i % _buddies.Count].ID;
        Refresh();
    }

    public void CB_next(int seat)
    {
        int first = seat - seat % Team.Seats;
        // The leader's seat is never empty.
        List<int> round = [.. _buddies.Select(static buddy => buddy.ID)
            .Where(id => id == _seats[seat] || !_seats.AsSpan(first, Team.Seats).Contains(id))];
        if (seat != first) round.Add(0);
        _seats[seat] = round[(round.IndexOf(_seats[seat]) + 1) % round.Count];
        Refresh();
    }

    public void CB_start()
    {
        StandalonePKManager choice = Singleton<StandalonePKManager>.Get();
        choice.Init();
        for (int i = 0; i < _seats.Length; i++) choice.Seat(i / Team.Seats, i % Team.Seats, _seats[i]);
        closeMe();
        Signals.Find<Signal_Play_StandalonePK__ChooseComplete>()?.Invoke();
    }

    void Refresh()
    {
        for (int i = 0; i < _seats.Length; i++)
        {
            GameData_Buddy? buddy = _buddies.Find(known => known.ID == _seats[i]);
            GameData_Character? row = Singleton<DataHub>.Get().GetData<GameData_Character>(buddy?.character[0] ?? 0);
            uiArrLabel_names[i].Text = row?.name ?? Localization.Get("UI_StandalonePK_empty");
            uiArrTex_faces[i].Object.Active = row is not null;
            if (row is not null)
            {
                uiArrTex_faces[i].Texture =
                    Assets.Load<Texture>($"UI/texture/PortraitIcon/{row.icon}{GlobalConfig.PORTRAIT_SUFFIX__SQUARE}");
            }
        }
    }
}
