/*
 * Listens to the dinosaur seller and the packs, and shows the newcomer on a turntable. Both events
 * lead to Welcome, which waits a frame, stores the dinosaur and shows the popup; ShowChildren then
 * creates the model. Visit closes the popup and opens the index view at the player's own dinosaur.
 */
namespace PexloGames;

/// <summary>Introduces the dinosaur that the player has just bought, by itself or in a pack, and leads him to it.</summary>
public sealed class NewDinoPopup : PopupWindow
{
    const float secondsToCall = 0.4f;
    const int starsAround = 90;

    public DinoPurchaseHandler seller = null!;
    public PackOffer[] packs = [];
    public ModelTurntable turntable = null!;
    public ParticleSystem? stars;
    public Label whoLabel = null!;
    public Button visitButton = null!;

    /// <summary>
    /// Null until the first purchase. It is kept when the popup hides, so that ShowChildren can
    /// create the model again.
    /// </summary>
    DinoBlueprint? newcomer;

    protected override void OnCreated()
    {
        visitButton.Clicks.Add(Visit);
        Hear(seller.Alive()?.DinoMovedIn, Welcome);
        foreach (var pack in packs) Hear(pack.Alive()?.OnPurchaseSuccessful, OnPackBought);
    }

    /// <summary>Also after a question that hid the popup.</summary>
    protected override void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms)
    {
        base.ShowChildren(ignoreTransforms);
        if (newcomer is not { } dino) return;

        var model = DinoSpawner.SpawnUIDisplayDino(dino, disableAudioSource: true);
        turntable.SetAsModel(model.Object, dino.characterData.displayModelScale);
        turntable.ResetTurntable();
        After(Wait.RealSeconds(secondsToCall), () =>
        {
            // The popup may have closed during the 0.4 seconds, and the model with it.
            model.Alive()?.PlayUIShopAnimation();
            stars.Alive()?.Emit(starsAround);
        });
    }

    protected override void HideChildren()
    {
        base.HideChildren();
        turntable.ClearWhenHidden();
    }

    /// <summary>Packs are sold in pages and popups, which close with the purchase.</summary>
    void Welcome(DinoBlueprint dino) => After(Wait.NextFrame, () =>
    {
        // Stored before Show, because ShowChildren builds the model from it.
        newcomer = dino;
        whoLabel.text = Terms.Say(dino.characterData.Name);
        Show();
    });

    void OnPackBought(Offer bought)
    {
        // Only the first dinosaur of a pack is introduced, and a pack without any opens nothing.
        if (bought is PackOffer { Dinos: [var first, ..] }) Welcome(DinoBlueprint.CreateDinoBlueprint(first.charData, 1, first.evoLevel, -1, storyAIDino: false));
    }

    void Visit()
    {
        // A pack's newcomer is a blueprint made for display, so the last inhabitant of its species
        // is taken instead.
        var mine = newcomer as PlayerDino ?? HabitatManager.Instance.GetInhabitantsMatchingSpecies(newcomer!.characterData).LastOrDefault();
        Hide();
        DinoIndexViewParent.instance?.ShowDinoInIndexView(mine);
    }
}
