/*
 * Keeps the button's medicine, amount and visibility in step with the local rider's mount. Mount
 * and supply signals lead to Refresh, and Tick catches changes that raise neither by comparing
 * MedicineForMount with shown. A press hands the same choice to DinoHealer, which decides whether
 * the dose is given.
 */
namespace PexloGames;

/// <summary>The healing button beside the main button. It uses the best available medicine on the mount.</summary>
public sealed class QuickHealController : Component
{
    public DinoMedkitUI dinoMedkitUI = null!;

    DisableInTutorial? disableInTutorial;
    CraftableItem? shown;

    static Dino? Mount => Game.LocalRider?.MountedDino;

    bool MayChange => disableInTutorial.Alive() is not { Enabled: true };

    protected override void OnStarted()
    {
        disableInTutorial = Object.GetBelow<DisableInTutorial>(alsoInactive: true);
        foreach (var medicine in DinoHealer.Medicines) Hear(medicine.SupplyAmountChanged, ShowNewAmount);
        Hear(dinoMedkitUI.OnbuttonPressed, Heal);
        Hear(Game.LocalRider?.OnMountedDinoChanged, ShowForMount);
        // Hidden first, because ShowForMount changes nothing while DisableInTutorial is enabled.
        dinoMedkitUI.Hide();
        ShowForMount();
    }

    protected override void Tick()
    {
        if (NetworkRoomInfo.IsSurvivalRoom && dinoMedkitUI.Object.ActiveSelf) dinoMedkitUI.Hide();
        if (MedicineForMount() != shown) Refresh(); // it needs another kind after an evolution
    }

    void ShowForMount()
    {
        if (!MayChange) return;

        Refresh();
        if (Mount.Alive() is not null) dinoMedkitUI.Show();
        else dinoMedkitUI.Hide();
    }

    void ShowNewAmount(object? sender, SupplyEventArgs change) => Refresh();

    void Refresh()
    {
        shown = MedicineForMount();
        // Without a mount the old label and sprite stay, but shown is null, so Tick notices the
        // next mount's medicine.
        if (shown is not { } medicine) return;

        dinoMedkitUI.SetMedkitQuantityLabel(Terms.Number(medicine.Amount));
        dinoMedkitUI.SetMedkitSprite(medicine.SpriteName);
    }

    void Heal()
    {
        if (Mount.Alive() is { } dino && MedicineForMount() is { } medicine) DinoHealer.Instance?.HealDino(dino, medicine);
        Refresh();
    }

    /// <summary>The medicine that the mount needs, or else the next simpler one that the player has.</summary>
    public static CraftableItem? MedicineForMount()
    {
        if (Mount.Alive()?.dinoBlueprint is not { } record) return null;

        // If tier 2 is needed and the amounts are 5, 0, 0, the search ends at tier 0. Tier 0 is
        // returned even when none is left, so a press still reaches HealDino, which deals with the
        // shortage.
        int tier = DinoHealer.GetMedicineTierNeededToHealDino(record);
        while (tier > 0 && DinoHealer.Medicines[tier].Amount < 1) tier--;
        return DinoHealer.Medicines[tier];
    }
}
