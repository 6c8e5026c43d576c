namespace PexloGames;

/// <summary>
/// What the player can do with his own dinosaur outside at this moment, and if not, why. The button, the key, the wheel over it and the pages ask here.
/// </summary>
public static partial class OwnMount
{
    /// <summary>The distance within which it can be mounted. From further away it is called.</summary>
    public const float reach = 14;

    public const string noneOfHis = "You don't have a dinosaur. Tame one, or visit the shop",
        waitsInPen = "Your dinosaur is waiting in the pen. Click it there, and give it a home",
        needsSaddle = "Your dinosaur has no saddle yet. Press {Mount} and saddle it",
        needsAnother = "Nobody can make a saddle for your dinosaur yet. Tame another one, and ride that";

    /// <summary>What to tell a player who has none to ride.</summary>
    public static string NoneToRide => PenManager.Instance?.HoldsAny() == true ? waitsInPen : noneOfHis;

    /// <summary>False if he has sold or lost them all. One in the pen needs a habitat before anybody rides it.</summary>
    public static bool HasAny => HabitatManager.Instance.InhabitantCount > 0;

    /// <summary>True if he has none that he could ride soon, but only a tyrant from an egg, for example: he has to tame another one.</summary>
    public static bool NeedsAnother => !HasAny || Place == MountIs.Unsaddled && !CanGetSaddle(HabitatManager.Instance.NextOut!);

    /// <summary>What to tell a player who can neither get on nor off now. Null if he can, or could call it.</summary>
    public static string? WhyNot => Now.WhyNot;

    public static bool CanMount => Now.Deed == Deed.GetOn;
    public static bool CanDismount => Now.Deed == Deed.GetOff;
    public static bool CanRideAgain => Now.Deed == Deed.RideAgain;

    /// <summary>Also who plays as his dinosaur can leave it, for what only a person does.</summary>
    public static bool CanWorkOnFoot => NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: not null } rider && Leave(rider).Deed == Deed.GetOff;

    /// <summary>What he can do with it at this moment, or else what he is told.</summary>
    static (Deed Deed, string? WhyNot) Now => Game.LocalRider switch
    {
        null => default,
        { MountedDino: not null } when !NetworkRoomInfo.IsStoryRoom => (Deed.None, "Nobody gets off in a match"),
        _ when !NetworkRoomInfo.IsStoryRoom => default,
        { PlayingAsDino: true, MountedDino.dinoBlueprint.IsSaddled: true } => (Deed.RideAgain, null), // without a saddle he gets off instead
        { MountedDino: not null } rider => Leave(rider),
        { isInTransition: false } rider when IsBesideHim(rider) => (Deed.GetOn, null),
        { followingDino: not null } => (Deed.None, "Your dinosaur is on its way"),
        _ => (Deed.None, HasAny ? null : NoneToRide),
    };

    static (Deed Deed, string? WhyNot) Leave(Rider rider) => rider switch
    {
        { joyPawn.isFlying: true } => (Deed.None, "Land before you get off"),
        { isInTransition: true } => default,
        _ when MayLeaveSaddle(rider) => (Deed.GetOff, null),
        _ => (Deed.None, Time.Scale > 0 ? "You can't get off in a fight. Ride away first" : null), // a lesson stops the fight
    };

    static bool IsBesideHim(Rider rider) =>
        rider.lastMountedDino.Alive() is { dinoPositionStatus: Dino.DinoPositionStatus.isInWild, battleEntity: not { IsDead: true } } dino && IsInReach(dino, rider);

    /// <summary>True if it has a saddle, or one is ready for it.</summary>
    public static bool CanBeSaddled(PlayerDino dino) =>
        dino.IsSaddled || CraftingData.Instance?.CraftingResourcesAndCraftables.GetCorrectSaddle(dino.characterData.species) is { Amount: > 0 };

    /// <summary>True if it can be saddled, or the player could make a saddle for it now.</summary>
    public static bool CanGetSaddle(PlayerDino dino) => CanBeSaddled(dino)
        || CraftingData.Instance is { } crafting && crafting.CraftingResourcesAndCraftables.GetCorrectSaddle(dino.characterData.species) is { } saddle
            && crafting.Recipes.GetItemRecipe(saddle.Craftable)?.IsWithinReach == true;

    public static bool IsInReach(Dino dino, Rider rider) => Vector3.Distance(dino.Object.Position, rider.Object.Position) < reach;

    /// <summary>False in a fight, except with an animal that the player should tame on foot.</summary>
    public static bool MayLeaveSaddle(Rider rider) => !rider.IsFighting || rider.riderTargettingController.currentTargettable?.DeedFor(rider) == Deed.GetOff;

    /// <summary>Gets on or off. What is not possible now is answered: a dinosaur too far away is called, and else he hears why.</summary>
    public static void GetOnOrOff()
    {
        if (Game.LocalRider is not { } rider) return;

        var deed = Now.Deed;
        if (deed == Deed.GetOff) GetOff(rider);
        else if (deed == Deed.RideAgain) rider.SetPlayingAsDino(false);
        else if (deed == Deed.GetOn) GetOn(rider, rider.lastMountedDino!);
        else if (rider.MountedDino is null && rider.followingDino is null) rider.Whistle();
        else Answer();
    }

    /// <summary>Who is still getting off gets on again. Without a saddle he plays as it, as before he got off.</summary>
    public static void GetOn(Rider rider, Dino dino)
    {
        if (rider.isInTransition) rider.Uproot();
        if (rider.MountedDino is not null) return;

        if (dino.dinoBlueprint is PlayerDino { IsSaddled: false }) rider.BecomeDinoInstant(dino);
        else rider.Mount(dino);
    }

    /// <summary>Who plays as his dinosaur becomes a person again only if he gets off at once.</summary>
    public static void GetOff(Rider? rider)
    {
        if (rider is { PlayingAsDino: true, targetActionAI.IsPastReturn: false }) rider.DismountInstant();
        else rider?.Dismount();
    }

    /// <summary>Also calls a dinosaur anew that has fallen far behind on its way.</summary>
    public static void Answer()
    {
        if (Game.LocalRider is { riderWhistle: var whistle } && whistle.CallAgain()) return;
        if (Now.WhyNot is { } words) Tell.Player(words);
    }
}
