namespace Kazro.Protocol;

/// <summary>Result codes of requests, as client and server know them: each has its own text at the client, or none.</summary>
public static class Code
{
    public const int Success = 1;

    /// <summary>A request that no client sends by itself; the client shows the number.</summary>
    public const int BadRequest = -10000;

    /// <summary>Silent at the client: its screen keeps what it showed.</summary>
    public const int NotAllowed = -9998;

    public const int SessionUnknown = -1004;
    public const int SignedInElsewhere = -9012;
    public const int TaskTakenAlready = -10050;
    public const int NotEnough = -10063, NoStamina = -10043, NoRoom = -10028, ExchangeLimitReached = -16017,
        NotOpenNow = -10327, CantBreakDown = -16019;
    public const int OfferOver = -10302, CantSell = -10830, GoodGone = -10834, PriceOutOfBounds = -10836;
    /// <summary>Silent: the screens of draws and of using items have their own answers to these.</summary>
    public const int SignAgain = -10309, NeedsConfirmation = -10400, OwnedAlready = -15702, NoRoomForUse = -15005;
    public const int NotYet = -10047;
    /// <summary>At a sign-in the same number says that there is no such account.</summary>
    public const int NameTaken = -10201, AccountUnknown = NameTaken;
    public const int NoSuchGuild = -10263, GuildFull = -10264, InGuildAlready = -10265, NotInGuild = -10267,
        RankTooLow = -10268, TooManyVices = -10269;
    public const int GuildNameTaken = -10271, JustLeftGuild = -10272;
    public const int FriendRequestGone = -10121;
    public const int FriendsFull = -10248, OthersFriendsFull = -10249, FriendAlready = -10250, FriendAskedAlready = -10251;
    public const int LimitReached = -10126;
    /// <summary>A result for a stage that isn't being played.</summary>
    public const int StageUnknown = -10333;
    public const int NoSuchCommission = -10803, PostedEnoughToday = -10805, AcceptedEnoughToday = -10806, OwnCommission = -10808;
    public const int TooManyAccepted = -10809, CommissionTaken = -10810;
    public const int GiftLimitReached = -10252;
    public const int ExchangeCodeUnknown = -15101, WrongTransferCode = -16001;
}
