/*
 * Offers the actions for one dinosaur, attachedDino, and decides which of them can be used now.
 * When a dynamic wheel opens, ShowChildren asks IsFunctional about each label and stores the
 * answers in the buttons before the base class shows them. The actions then work on attachedDino
 * or on the local rider and his mount, and wheelType settles which of the two GoWild takes. Both
 * ways out of a habitat, riding and playing as the dinosaur, end in LeaveHabitat.
 */
namespace PexloGames;

/// <summary>The actions for one of the player's dinosaurs.</summary>
public sealed partial class UIContextWheelDinoSerializable : CharacterWheel
{
    /// <summary>The type depends on where the dinosaur is. Some actions need a certain one.</summary>
    public ContextWheelType wheelType;

    /// <summary>
    /// A killed dinosaur can still be returned here, which is why Tick tests Dead separately.
    /// </summary>
    public Dino? attachedDino { get => field.Alive(); set; }

    static Rider? Player => Game.LocalRider.Alive();

    public override void ShowChildren()
    {
        if (NetworkRoomInfo.IsPvPRoom) return;

        // Both lists are read by the same index. A label that IsFunctional does not know leaves
        // the button's value as it was. This has to come before the base call, because
        // InitPosition reads isFunctional.
        if (dynamicallyRepopulateElements)
            for (int i = 0; i < createdElementList.Count; i++)
                createdElementList[i].isFunctional = IsFunctional(contextWheelElements[i].labelName) ?? createdElementList[i].isFunctional;
        base.ShowChildren();
        ShowOverlay(false);
    }

    public override void HideChildren()
    {
        base.HideChildren();
        ShowOverlay(true);
    }

    /// <summary>Rides a dinosaur out of its habitat. If it has no saddle, one is used or its recipe opens.</summary>
    [ByName]
    public void RideDino()
    {
        if (attachedDino is not { dinoBlueprint: { } blueprint } dino) return;
        // Only a saddled dinosaur leaves at once. Otherwise Saddler receives ApplySaddleToDino as
        // a callback, and the message appears only if TakeOrOffer returns true.
        if (blueprint.IsSaddled) LeaveHabitat(dino, playAsDino: false);
        else if (Saddler.TakeOrOffer(dino.species, ApplySaddleToDino)) Tell.Player("Applied saddle to dino");
    }

    public void ApplySaddleToDino(CraftableItem saddles)
    {
        if (attachedDino is { } dino) Saddler.PutOn(dino, saddles);
    }

    [ByName]
    public void ShowInIndex()
    {
        if (attachedDino is { } dino) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
    }

    /// <summary>
    /// Mounting and dismounting share one switch, as do following and unfollowing, so the rider's
    /// present state gives the direction. In a dynamic wheel IsFunctional leaves only the label
    /// that fits this state.
    /// </summary>
    [ByName] public void PerformMount() => OwnMount.GetOnOrOff();

    [ByName] public void PerformDismount() => OwnMount.GetOnOrOff();
    [ByName] public void DinoFollow() => Player?.ToggleLead();
    [ByName] public void DinoUnfollow() => Player?.ToggleLead();

    [ByName]
    public void PerformSellHorse()
    {
        if (attachedDino is { } dino) SellQuestion.Ask(dino, "Sell {DINO}?", "Do you want to sell {DINO} for {AMOUNT} Silver?");
    }

    [ByName]
    public void PerformMoveHorseFromPenToStable()
    {
        if (attachedDino is { } dino) PenManager.Instance?.penUIManager?.MoveDinoManager?.Ask(dino);
    }

    /// <summary>Lets the player play as the dinosaur.</summary>
    [ByName]
    public void GoWild()
    {
        // The dinosaur in the habitat comes first. In any other case the rider becomes the
        // dinosaur he is sitting on, and nothing happens if he has no mount.
        if (wheelType == ContextWheelType.DinoContextWheelInHabitat && attachedDino is { } dino) LeaveHabitat(dino, playAsDino: true);
        else if (Player is { MountedDino: { } mounted } rider) rider.BecomeDinoInstant(mounted);
    }

    [ByName]
    public void UnWild()
    {
        if (attachedDino?.dinoBlueprint?.IsSaddled == true) Player?.SetPlayingAsDino(false);
        else Tell.Player("You need to saddle this dino to ride it");
    }

    protected override void Tick()
    {
        base.Tick();
        if (Showing && wheelType == ContextWheelType.DinoContextWheel && attachedDino is { Dead: true }) Hide(); // it was killed while it waited
    }

    /// <summary>Hides the bars over the dinosaur while its wheel is open.</summary>
    void ShowOverlay(bool isShown)
    {
        if (attachedDino?.battleEntity.Alive()?.Overlay is { } overlay) UIOverlayDisplayer.Switch(overlay.Object, isShown);
    }

    static void LeaveHabitat(Dino dino, bool playAsDino)
    {
        // The view changes only after all three checks have passed, so a refused move leaves the
        // player where he is.
        if (HabitatManager.Instance is not { } manager || manager.RefusesChangeInFight() || manager.GetHabitatWithID(dino.habitatID) is not { } habitat) return;

        manager.MoveOutOfHabitat(dino, habitat, playAsDino);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
    }

    /// <summary>True if the action with this label is possible now. Null if the label is unknown.</summary>
    bool? IsFunctional(string label)
    {
        bool isMounted = Player?.MountedDino is not null, isDino = Player?.PlayingAsDino == true, isFollowed = Player?.followingDino is not null;
        // For a mounted rider who is not playing as a dinosaur, "Dismount" is true and "Mount",
        // "Follow", "UnFollow" and "UnWild" are false. Arms are tried in order, so the "Wild" with
        // a condition must stand before the plain one.
        return label switch
        {
            "Ride" or "Other" => true,
            "Habitat" => false,
            "Mount" => !isMounted && !isDino,
            "Dismount" => isMounted && !isDino,
            "Follow" => !isMounted && !isFollowed,
            "UnFollow" => !isMounted && isFollowed,
            "UnWild" => isMounted && isDino,
            "Wild" when wheelType == ContextWheelType.DinoContextWheelInHabitat => CanGoWild(attachedDino),
            "Wild" => !isDino && CanGoWild(Player?.MountedDino),
            _ => null,
        };
    }

    /// <summary>
    /// A missing dinosaur or blueprint makes the level null, and a comparison with null is false.
    /// </summary>
    static bool CanGoWild(Dino? dino) => !TutorialManager.IsBeginner && dino?.dinoBlueprint?.Level >= DifficultyCurves.DINO_LEVEL_REQ_TO_PLAY_AS_WILD;
}
