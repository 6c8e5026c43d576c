namespace PexloGames;

/// <summary>
/// The button that mounts the dinosaur waiting beside the player, or dismounts. Who plays as his dinosaur becomes its rider again. It
/// takes the place of the whistle when there is no dinosaur to call.
/// </summary>
public sealed class MountButton : Component
{
    /// <summary>The distance within which a dinosaur can be mounted.</summary>
    public const float reach = 14;

    /// <summary>Must be another object, because this component has to stay active.</summary>
    public Button button = null!;
    public Sprite icon = null!;

    public static bool CanMount => Waiting.Alive() is not null;

    public static bool CanDismount =>
        NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: not null, isInTransition: false, PlayingAsDino: false, joyPawn.isFlying: false } rider && MayLeaveSaddle(rider);

    static bool CanRideAgain => NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { PlayingAsDino: true, MountedDino.dinoBlueprint.IsSaddled: true };

    /// <summary>False in a fight, except with an animal that the player should tame on foot.</summary>
    public static bool MayLeaveSaddle(Rider rider) =>
        rider.CurrentBattleEntity.Alive() is not { InCombat: true } || rider.riderTargettingController.currentTargettable is TargettableDino animal && animal.MustGetOff(rider);

    static Dino? Waiting =>
        NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: null, isInTransition: false, lastMountedDino: { dinoPositionStatus: Dino.DinoPositionStatus.isInWild } dino } rider
        && dino.battleEntity is not { IsDead: true } && IsInReach(dino, rider) ? dino : null;

    /// <summary>The answer to the key while the button is hidden, or null if another button has it.</summary>
    static string? WhyNot => !NetworkRoomInfo.IsStoryRoom ? null : Game.LocalRider switch
    {
        { MountedDino: not null, joyPawn.isFlying: true } => "Land before you get off",
        { MountedDino: not null, isInTransition: false, CurrentBattleEntity.InCombat: true } => "Nobody gets off in a fight. Ride away first",
        { followingDino: not null } => "Your dinosaur is on its way",
        _ => null,
    };

    public static bool IsInReach(Dino dino, Rider rider) => Vector3.Distance(dino.Object.Position, rider.Object.Position) < reach;

    protected override void OnCreated() => button.Clicks.Add(GetOnOrOff);

    protected override void Tick()
    {
        bool canDismount = CanDismount;
        button.Object.ActiveSelf = canDismount || CanMount || CanRideAgain;
        icon.sprite = canDismount ? "dismount" : "mount";
        if (!button.Object.ActiveSelf && KeyBindings.WentDown("Mount") && MainSceneUIManager.IsPlayerInWorld && Pointer.Selected?.Get<TextInput>() is null) Answer();
    }

    static void Answer()
    {
        if (Game.LocalRider is { riderWhistle: var whistle } && whistle.CallAgain()) return;
        if (WhyNot is { } words) UIFramework.Instance?.ShowInfo(words);
    }

    static void GetOnOrOff()
    {
        if (CanDismount) Game.LocalRider!.Dismount();
        else if (CanRideAgain) Game.LocalRider!.SetPlayingAsDino(false);
        else if (Waiting.Alive() is { } dino) Game.LocalRider!.Mount(dino);
    }
}
