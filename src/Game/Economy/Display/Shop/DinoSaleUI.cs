/*
 * Shows one kind of dinosaur at a chosen age and passes purchases on to the seller. Show sets the
 * kind and the age buttons, then ShowAge picks the first evolution, replaces the model and calls
 * Refresh for whatever depends on the age or on what the player owns. The click handlers are added
 * once and read the current kind and evolution when clicked, so they serve every dinosaur shown
 * later.
 */
namespace PexloGames;

/// <summary>The large view of the dinosaur chosen in the shop: its model, its price at each age and what comes with it.</summary>
public sealed class DinoSaleUI : Component
{
    public SceneObject modelPlace = null!;
    public Label dinoName = null!, className = null!, ownedLabel = null!;
    public Sprite classSprite = null!;

    /// <summary>One button for each evolution, from the first.</summary>
    public DinoAgeButton[] ages = [];
    public Button gemButton = null!, silverButton = null!, ownedButton = null!;
    public Label gemCost = null!, silverCost = null!;

    /// <summary>Tells what the price includes, and why silver is not accepted if so.</summary>
    public Label explanation = null!;
    public float scale = 26;

    CharacterData kind = null!;
    DinoPurchaseHandler seller = null!;
    Dino? model;
    /// <summary>
    /// Counts from 1, while the ages array counts from 0: ages[0] stands for evolution 1.
    /// </summary>
    int evolution = 1;

    public void Show(CharacterData kind, DinoPurchaseHandler seller)
    {
        this.kind = kind;
        this.seller = seller;
        dinoName.text = Terms.Say(kind.Name);
        string dinoClass = Terms.Say(kind.DinoClass.AssetName);
        // The variant's letter is the last character of the asset name, so a name ending in B
        // gives "variant B".
        className.text = kind.HasABVariant ? Terms.Say("{CLASS}, variant {LETTER}", ("CLASS", dinoClass), ("LETTER", kind.AssetName[^1])) : dinoClass;
        classSprite.sprite = kind.GetGenusSprite();
        foreach (var (i, age) in ages.Index()) age.Initialise(kind, i + 1, seller.GetDinoGemCost(kind, i + 1));
        ShowAge(1);
    }

    public void ShowAge(int evolution)
    {
        // Must be set before Refresh, which reads the prices for this evolution.
        this.evolution = evolution;
        foreach (var (i, age) in ages.Index()) age.SetSelected(i + 1 == evolution);

        Objects.Destroy(model.Alive()?.Object);
        var blueprint = DinoBlueprint.CreateDinoBlueprint(kind, 1, evolution, -1, storyAIDino: false);
        model = DinoSpawner.SpawnOnPage(blueprint, modelPlace, DinoSpawner.LooksLeft, scale);
        Refresh();
    }

    /// <summary>Called when the player has bought, sold or tamed a dinosaur.</summary>
    public void Refresh()
    {
        // The shop page may call this before any dinosaur has been chosen.
        if (kind is null) return;

        NumberDisplayLabel.Show(gemCost, seller.GetDinoGemCost(kind, evolution));
        NumberDisplayLabel.Show(silverCost, seller.GetDinoSilverCost(kind, evolution));
        // Silver buys only the first evolution, and only of an unlocked kind.
        silverButton.Enabled = kind.Unlocked && evolution == 1;
        // The first case that fits wins: age comes before unlocking, and room in a habitat matters
        // only for an unlocked kind at evolution 1.
        explanation.text = Terms.Say(evolution > 1 ? "Only gems buy it this old. You get its saddle too."
            : kind.Unlocked && HabitatManager.Instance.HasValidHabitat(kind.GetHabitatForChar()) ? "With gems, you get its saddle too."
            : kind.Unlocked ? "With gems, you get its saddle and a home too. With silver, you need room in your habitats."
            : "With gems, you get its saddle too. Silver will do once you've tamed or hatched one.");

        int owned = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(kind);
        ownedButton.Object.ActiveSelf = owned > 0;
        ownedLabel.text = Terms.Say("You have {AMOUNT}", ("AMOUNT", owned));
    }

    protected override void OnCreated()
    {
        gemButton.Clicks.Add(() =>
        {
            int price = seller.GetDinoGemCost(kind, evolution);
            // The seller is asked first, so that no confirmation appears for a purchase it
            // refuses. The model is greeted only if the purchase succeeds.
            if (seller.CanGemPurchaseDino(kind, price)) Confirmation.AskIfDear(SupplyContainer.Instance.Gems, price, () => Greet(seller.AttemptPremiumPurchase(kind, evolution)));
        });
        silverButton.Clicks.Add(() => Greet(seller.AttemptPlebianPurchase(kind, evolution)));
        ownedButton.Clicks.Add(() =>
            DinoIndexViewParent.instance?.ShowDinoInIndexView(HabitatManager.Instance.GetInhabitantsMatchingSpecies(kind).FirstOrDefault()));
        foreach (var (i, age) in ages.Index()) age.button.Clicks.Add(() => ShowAge(i + 1));
    }

    void Greet(bool isBought)
    {
        if (isBought) model.Alive()?.PlayUIShopAnimation();
    }
}
