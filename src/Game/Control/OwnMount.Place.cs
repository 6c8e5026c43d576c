namespace PexloGames;

/// <summary>Where a player on foot finds his next mount.</summary>
public enum MountIs
{
    /// <summary>Beside him: he can get on.</summary>
    Here,

    /// <summary>It comes when he calls.</summary>
    Outside,

    AtHome,

    /// <summary>At home, without a saddle.</summary>
    Unsaddled,

    /// <summary>He has none that he could ride. <see cref="OwnMount.NoneToRide"/> tells why.</summary>
    Nowhere,
}

// Whoever tells a player on foot what to press has a sentence for each of these places, and need not know more.
public static partial class OwnMount
{
    public static MountIs Place =>
        CanMount ? MountIs.Here
        : Game.CurrentOutOfHabitatDino.Alive() is { Dead: false } ? MountIs.Outside
        : HabitatManager.Instance.NextOut is not { } next ? MountIs.Nowhere
        : next.IsSaddled ? MountIs.AtHome : MountIs.Unsaddled;

    /// <summary>What he has to do now to get into a saddle.</summary>
    public static string WayToSaddle => Place switch
    {
        MountIs.Here => "Get on your dinosaur with {Mount}",
        MountIs.Outside => "Call your dinosaur with {Mount}",
        MountIs.AtHome => "Your dinosaur is resting at home. Press {Mount} twice to ride it",
        MountIs.Unsaddled => NeedsAnother ? needsAnother : needsSaddle,
        _ => NoneToRide,
    };

    /// <summary>What to tell a player whom a wild one threatens or has beaten.</summary>
    public static string WarningOnFoot => Place switch
    {
        MountIs.Here => "On foot, one blow can knock you out. Get on your dinosaur with {Mount}",
        MountIs.Outside => "On foot, one blow can knock you out. Call your dinosaur with {Mount}",
        MountIs.AtHome => "On foot, one blow can knock you out. Press {Mount} twice to ride your dinosaur",
        _ => WayToSaddle,
    };
}
