using System.Diagnostics.CodeAnalysis;

namespace Server;

/// <summary>The error codes by which the game chooses what to tell the player.</summary>
internal enum Error
{
    Session = 1001,
    ForbiddenName = 1003,
    NameTooShort = 1005,
    Maintenance = 1007,
    NoAccount = 2001,
    NoPlayer = 4001,
    NoFirstDraw = 4006,
    TradeClosed = 6001,
    TradeUnaffordable = 6002,
    TradeSoldOut = 6003,
    UnknownBadge = 7001,
    TooFewCoins = 7002,
    BadgeLocked = 7003,
    BadgeAtTop = 7004,
    WrongCostume = 8001,
    WrongDyePart = 8002,
    WrongDye = 8003,
    WardrobeFull = 8004,
    TooFewMaterials = 8005,
    TooFewJewels = 9001,
    TooFewFollowPoints = 9002,
    DrawClosed = 9004,
    NoQuest = 10001,
    TooLittleAp = 10003,
    TooFewJewelsToContinue = 10005,
    QuestRunning = 10010,
    QuestClosed = 10011,
    BirthInFuture = 11001,
    ReceiptUsed = 12001,
    SpendingLimit = 12002,
    UnknownPayment = 12003,
    WrongKit = 13001,
    CostumeKept = 13003,
    FollowsFull = 15001,
    UnknownFollow = 15002,
    FollowedAlready = 15003,
    FollowsSelf = 15004,
    TooFewJewelsForAp = 16001,
    NoPotion = 16002,
    ApAtLimit = 16003,

    /// <summary>What a correct game never sends.</summary>
    Invalid = 9999,
}

/// <summary>Ends a call with an error code. It is thrown because it must undo whatever the call has changed so far.</summary>
internal sealed class Refusal(Error error) : Exception(error.ToString())
{
    private const int MaxEntries = 100;

    public Error Error => error;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, Error error = Error.Invalid)
    {
        if (!allowed) throw new Refusal(error);
    }

    /// <summary>The list, if it is short enough and names nothing twice.</summary>
    public static List<int> Distinct(List<int> ids) => Distinct(ids, id => id);

    public static List<T> Distinct<T>(List<T> entries, Func<T, int> id)
    {
        Unless(Bounded(entries).DistinctBy(id).Count() == entries.Count);
        return entries;
    }

    public static List<T> Bounded<T>(List<T> entries)
    {
        Unless(entries.Count <= MaxEntries && entries.TrueForAll(entry => entry != null));
        return entries;
    }
}
