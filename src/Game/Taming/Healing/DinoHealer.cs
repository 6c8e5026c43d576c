namespace PexloGames;

/// <summary>
/// Decides whether a dinosaur may have a dose of medicine, and gives it. If there is none left, it leads the player to the recipe or
/// offers to buy some.
/// </summary>
public sealed class DinoHealer : Component
{
    public const float MEDICINE_HEAL_PERCENTAGE = 0.8f, HIGHER_TIER_MEDICINE_MULTIPLIER = 2, LOWER_TIER_MEDICINE_MULTIPLIER = 0.5f;

    /// <summary>The player buys as much as he lacks to have this many.</summary>
    public const int HEAL_ITEM_PACK_AMOUNT = 4;

    static readonly PerGame<DinoHealer?> instance = new(() => null);

    /// <summary>Whoever has just healed a dinosaur with his last dose easily presses once too often, and wants no recipe.</summary>
    readonly Deliberate getMore = new(pause: 2, atMost: 4);

    /// <summary>The button beside the main button. It shows the time until the next dose.</summary>
    public DinoMedkitUI? medkit;

    public Signal<Dino> OnDinoHealed { get; } = new();

    public static DinoHealer? Instance => instance.Value.Alive();

    /// <summary>Simplest first.</summary>
    public static CraftableItem[] Medicines => CraftingData.Instance?.CraftingResourcesAndCraftables.medicines ?? [];

    /// <summary>The index of the medicine that a dinosaur needs. It rises with rarity and evolution.</summary>
    public static int GetMedicineTierNeededToHealDino(DinoBlueprint dino) =>
        Math.Clamp(dino.CurrentEvolutionLevel + (int)dino.characterData.Rarity - dino.MinEvolutionLevel - 1, 0, Medicines.Length - 1);

    public static int GetHealingAmount(int tierUsed, DinoBlueprint dino)
    {
        int above = tierUsed - GetMedicineTierNeededToHealDino(dino);
        float factor = MEDICINE_HEAL_PERCENTAGE * MathF.Pow(above > 0 ? HIGHER_TIER_MEDICINE_MULTIPLIER : LOWER_TIER_MEDICINE_MULTIPLIER, Math.Abs(above));
        return (int)MathF.Round(factor * dino.Stats.TotalHealth);
    }

    public static CraftingRecipe? RecipeOf(CraftableItem medicine) => CraftingData.Instance?.Recipes.GetItemRecipe(medicine.Craftable);

    /// <summary>Returns whether the dinosaur was healed. If it may not have a dose, the player reads why.</summary>
    public bool HealDino(Dino dino, CraftableItem medPack)
    {
        if (dino is not { dinoBlueprint: { } record, battleEntity: { } fighter }) return false;
        if (fighter.IsDead)
        {
            if (!dino.IsMounted) Tell.Player("Medicine doesn't help it up. It has to rest first"); // its rider reads of his defeat
            return false;
        }
        bool isInPlay = HabitatManager.FindOutside(record) is not null || PvPHealthBank.HasPlayed(record);
        if (isInPlay && WhyNoDose() is { } reason)
        {
            Tell.Player(reason);
            return false;
        }
        if (medPack.Amount < 1 && (dino.HealthNotFull() || getMore.Takes()))
        {
            var needed = Medicines[GetMedicineTierNeededToHealDino(record)];
            HelpToMedicine(needed.Amount < 1 ? needed : medPack); // nobody needs more of what he has
            return false;
        }
        if (!dino.HealthNotFull())
        {
            Tell.Player("Your dino's health is full!");
            return false;
        }

        Till.Pay(medPack, 1, () => fighter.ApplyHealing(GetHealingAmount(Array.IndexOf(Medicines, medPack), record), true, true));
        getMore.Begin();
        if (isInPlay) medkit.Alive()?.StartCooldownTimer();
        OnDinoHealed.Raise(dino);
        HelpLoser(medPack); // or he would come to the fight without any
        return true;
    }

    public void BuyHealItems(CraftableItem healingItem)
    {
        RecipeOf(healingItem)?.UnlockIncludingPrereqs();
        healingItem.AddSupplyWithMaxLimit(HEAL_ITEM_PACK_AMOUNT, HEAL_ITEM_PACK_AMOUNT);
        Objects.First<HealingUI>()?.SelectMedicine(healingItem);
    }

    protected override void OnCreated() => instance.Value = this;

    /// <summary>What forbids medicine to a dinosaur that may be in a fight. Those at home get as much as they need.</summary>
    string? WhyNoDose() =>
        NetworkRoomInfo.IsSurvivalRoom ? "There's no medicine in survival. Let it drink"
        : medkit.Alive()?.IsCooldownOver() == false ? "The last dose is still working"
        : null;

    /// <summary>
    /// Opens the recipe if the player knows it, or else offers the medicine for gems. The story pauses meanwhile, a match would not. Who is to
    /// learn healing gets it again, and so does who has lost a fight of the story: what other tasks give is for somebody else.
    /// </summary>
    void HelpToMedicine(CraftableItem medicine)
    {
        if (!NetworkRoomInfo.IsStoryRoom)
        {
            Tell.Player("You have none of these medkits left. You can make more after the match");
            return;
        }
        if (OversightModel.Instance.StoryQuestController.QuestsModel is { PresentQuest: TutorialHealQuest } story)
        {
            if (!story.GiveWhatTaskTakes([medicine])) FightCoach.PackSome(medicine); // he may have hatched one that needs a stronger one
            return;
        }
        if (HelpLoser(medicine)) return;

        TimeScaleUtility.Pause(this);
        var recipe = RecipeOf(medicine);
        if (recipe is { Unlocked: true })
        {
            if (Objects.First<CraftingUI>()?.ShowUIIfRecipeVisible(recipe.ID, UnpauseTime, UnpauseTime) is null) UnpauseTime();
            return;
        }
        OversightModel.Instance.ShowNeedMoreCurrencyDialog(Buy, UnpauseTime, medicine, HEAL_ITEM_PACK_AMOUNT, "DialogueBody_NeedMoreSupply",
            showCurrencyParents: true, recipeID: recipe?.ID ?? -1);

        void Buy()
        {
            BuyHealItems(medicine);
            UnpauseTime();
        }
    }

    static bool HelpLoser(CraftableItem medicine) => Game.LocalRider is { IsFighting: false } && FightCoach.HelpLoser(medicine);

    void UnpauseTime() => TimeScaleUtility.Resume(this);
}
