/*
 * Fills a grid with medicine buttons and keeps one primary button that gives the dose. Initialise
 * builds them, SetDinoToHeal chooses a medicine for the dinosaur, a click in the grid only changes
 * the primary button's medicine, and a click on the primary button heals through DinoHealer. A
 * tier is an index into Medicines throughout, and the buttons read DinoToHeal from here when they
 * refresh.
 */
namespace PexloGames;

/// <summary>The medicines beside the dinosaur that a page shows, and a large button that uses the chosen one.</summary>
public sealed class HealingUI : Component
{
    const float mostWounds = 50, secondsBetweenDoses = 0.2f;

    public Grid medicineGrid = null!;
    public Template medicineButtonPrefab = null!;

    /// <summary>Uses the medicine on the dinosaur that is shown.</summary>
    public MedicineButton primaryMedicineButton = null!;

    /// <summary>Particles that come out of the dinosaur's skin.</summary>
    public ParticleSystem? healEffect, injuredEffect;

    readonly List<MedicineButton> medicineButtons = [];

    public Signal OnMedicineGridPopulated { get; } = new();

    public bool IsInitialized { get; private set; }
    public Dino? DinoToHeal { get => field.Alive(); private set; }

    static CraftableItem[] Medicines => DinoHealer.Medicines;

    public void Initialise()
    {
        foreach (var old in medicineButtons) Objects.Destroy(old.Object);
        medicineButtons.Clear();
        for (int i = 0; i < Medicines.Length; i++)
            if (Medicines[i] is { IsRawResource: false } medicine && DinoHealer.RecipeOf(medicine) is not null) AddButton(medicine);

        if (Medicines.Length > 0) primaryMedicineButton.SetMedicine(0, Medicines[0], this, showLabel: true);
        // The primary button outlasts a second Initialise, unlike the buttons in the grid, so Heal
        // is added only the first time.
        if (!IsInitialized) primaryMedicineButton.Button.Clicks.Add(Heal);
        medicineGrid.Reposition();
        RefreshButtons();
        IsInitialized = true;
        OnMedicineGridPopulated.Raise();
    }

    public void SetDinoToHeal(Dino? dino)
    {
        // Compared before DinoToHeal is replaced, so that showing the same dinosaur again does not
        // cut its effect short.
        if (dino != DinoToHeal) healEffect.Alive()?.Stop(clear: true);
        DinoToHeal = dino;
        if (dino is not { dinoBlueprint: { } record }) return;

        AttachParticles(dino, record);
        int tier = GetMedicineTierToShow(record);
        primaryMedicineButton.SetMedicine(tier, Medicines[tier], this, showLabel: true);
        RefreshButtons();
    }

    /// <summary>
    /// IndexOf gives -1 for a medicine that is not in the list; Max turns that into tier 0.
    /// </summary>
    public void SelectMedicine(CraftableItem medicine) =>
        primaryMedicineButton.SetMedicine(Math.Max(0, Array.IndexOf(Medicines, medicine)), medicine, this, showLabel: true);

    public void RefreshButtons()
    {
        primaryMedicineButton.RefreshButtonState();
        foreach (var button in medicineButtons) button.RefreshButtonState();
    }

    /// <summary>
    /// Completed research may have unlocked a recipe, which decides whether a button without stock
    /// is locked.
    /// </summary>
    protected override void OnEnabled() => HearWhileOn(CraftingData.Instance?.Research.OnResearchCompleted, ShowNewRecipe);

    void ShowNewRecipe(int researchID) => RefreshButtons();

    void AddButton(CraftableItem medicine)
    {
        var button = Interface.AddChild(medicineGrid.Object, medicineButtonPrefab).Get<MedicineButton>()!;
        button.Object.Name = medicine.AssetName + "Button";
        // The tier is the index in the whole list, not the place in the grid. If the medicine at
        // index 1 gets no button, the one at index 2 still has tier 2.
        button.SetMedicine(Array.IndexOf(Medicines, medicine), medicine, this, showLabel: false);
        button.Button.Clicks.Add(() => SelectMedicine(medicine));
        medicineButtons.Add(button);
    }

    void Heal()
    {
        if (DinoToHeal is { } dino && primaryMedicineButton.Medicine is { } medicine && DinoHealer.Instance?.HealDino(dino, medicine) == true)
            healEffect.Alive()?.Play();
        RefreshButtons();
        // The refresh comes first because the last dose can lock the button; the pause applies
        // only if the collider is still enabled.
        if (primaryMedicineButton.Button.Collider.Enabled) UIFramework.Instance?.DisableButtonForSeconds(primaryMedicineButton.Button, secondsBetweenDoses);
    }

    /// <summary>
    /// The medicine that the dinosaur needs, if the player has any. Otherwise the best that he has, and otherwise the best that he can
    /// make for it.
    /// </summary>
    static int GetMedicineTierToShow(DinoBlueprint dino)
    {
        int needed = DinoHealer.GetMedicineTierNeededToHealDino(dino);
        if (IsThere(needed)) return needed;
        // With tier 2 needed and amounts 0, 3, 0, 1, this returns tier 3. A tier above the needed
        // one can win here, but not in the next loop, which starts at the needed tier.
        for (int tier = Medicines.Length - 1; tier >= 0; tier--)
            if (IsThere(tier)) return tier;
        for (int tier = needed; tier >= 0; tier--)
            if (IsKnown(tier)) return tier;
        // Nothing is in stock or known, so the needed medicine appears, locked.
        return needed;

        static bool IsThere(int tier) => Medicines[tier].Amount > 0;
        static bool IsKnown(int tier) => DinoHealer.RecipeOf(Medicines[tier]) is { Unlocked: true };
    }

    void AttachParticles(Dino dino, DinoBlueprint record)
    {
        var skin = dino.Object.GetBelow<SkinnedRenderer>();
        healEffect.Alive()?.shape.skinnedMesh = skin;
        injuredEffect.Alive()?.shape.skinnedMesh = skin;
        // At a HealthAsPercent of 0.25 the rate is 0.75 * 50 = 37.5; at 1 it is 0.
        injuredEffect.Alive()?.emission.rateMultiplier = (1 - record.HealthAsPercent) * mostWounds;
    }
}
