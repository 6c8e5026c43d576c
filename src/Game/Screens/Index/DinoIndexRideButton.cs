namespace PexloGames;

/// <summary>A button to ride the selected dinosaur or to play as it. If the dinosaur has no saddle, the button gets one first.</summary>
public sealed class DinoIndexRideButton : Component
{
    public Sprite rideSprite = null!;
    public SceneObject quantityBG = null!;
    public Label quantityLabel = null!, rideOrEquipText = null!;
    public Label? wildText;
    public SceneObject wildLockIconSprite = null!;
    public WidgetCollider wildButtonCollider = null!;
    public IconEffectGrayscale? grayscaleSat;

    /// <summary>A double click puts the saddle on, and does not ride away as well.</summary>
    readonly Deliberate ride = new(pause: 0.6, atMost: 1.2);

    public Dino? dinoToRide { get => field.Alive(); private set; }

    static Rider? localRider => Game.LocalRider.Alive();

    public void SetDinoToRide(Dino dino) => dinoToRide = dino;

    public void UpdateRideEquipUI()
    {
        if (dinoToRide?.dinoBlueprint is not { } record) return;

        bool hasSaddle = record.IsSaddled;
        var saddleItem = CraftingData.Instance?.CraftingResourcesAndCraftables.GetCorrectSaddle(record.characterData.species);
        DynamicLocalizedUILabel.On(rideOrEquipText).SetTextFromTerm(hasSaddle ? "RIDE" : "EQUIP");
        rideSprite.sprite = hasSaddle ? "dino_ride" : saddleItem?.SpriteName ?? "saddle";
        quantityBG.ActiveSelf = quantityLabel.Object.ActiveSelf = !hasSaddle;
        quantityLabel.text = Terms.Number(saddleItem?.Amount ?? 0);

        bool canPlayAsDino = record.Level >= DifficultyCurves.DINO_LEVEL_REQ_TO_PLAY_AS_WILD;
        wildButtonCollider.Enabled = canPlayAsDino;
        wildLockIconSprite.ActiveSelf = !canPlayAsDino;
        string needs = Terms.Say("LVL {LEVEL}", ("LEVEL", DifficultyCurves.DINO_LEVEL_REQ_TO_PLAY_AS_WILD));
        if (wildText.Alive() is { } words) DynamicLocalizedUILabel.On(words).SetTextFromTerm(canPlayAsDino ? "Wild" : needs);
        grayscaleSat.Alive()?.SetActive(!canPlayAsDino, isImmediate: true);
    }

    [ByName] public void RideMounted() => HandleRide(isWild: false);
    [ByName] public void RideWild() => HandleRide(isWild: true);

    /// <summary>Takes the dinosaur outside. The player mounts it, or plays as it if isWild is true.</summary>
    public void HandleRide(bool isWild)
    {
        if (dinoToRide?.dinoBlueprint is not { } record || localRider is not { } rider || !ride.Takes()) return;

        if (!record.IsSaddled)
        {
            if (Saddler.TakeOrOffer(record.characterData.species, ApplySaddleToDino) && isWild) Tell.Player("Applied saddle to dino"); // he asked for something else
            return;
        }
        if (HabitatManager.FindBesidePlayer(record) is not { } outside)
        {
            if (HabitatManager.Instance.RefusesChangeInFight()) return;

            // In matches players always play as the dinosaur.
            HabitatManager.Instance.MoveOutOfHabitat(record.FacilityEntityID, rider, progressQuest: false, isWild || !NetworkRoomInfo.IsStoryRoom);
        }
        else if (isWild) rider.BecomeDinoInstant(outside);
        else if (OwnMount.CanRideAgain) Tell.Player("Get on your dinosaur with {Mount}", static () => !OwnMount.CanRideAgain);
        else OwnMount.GetOn(rider, outside);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
    }

    public void ApplySaddleToDino(CraftableItem saddle)
    {
        if (dinoToRide is not { } dino || !Saddler.PutOn(dino, saddle)) return;

        ride.Begin();
        UpdateRideEquipUI();
    }
}
