using System.Globalization;

namespace PexloGames;

// What a wild dinosaur needs to be tamed: the kind of canister, and how many the player has.
partial class BattleEntityOverlay
{
    /// <summary>The canister that is needed for taming, and the number that the player has.</summary>
    public Sprite? tamingSpriteIcon, tamingSpriteBG, reqCanistersLabelBG;
    public Label? requiredCannistersLabel;

    /// <summary>Shows the tier of the canister, with the same numbers as the crafting page.</summary>
    public Label? canisterTierLabel;
    public string NeedMoreColourCode = "FFFFFFFF", HaveEnoughColorCode = "FFFFFFFF";

    CraftableItem? reqCanister;

    static TamingCaptureState? CaptureRules => TamingStateMachine.instance?.CaptureState;

    void ChooseCanister(Dino dino)
    {
        reqCanister = dino.Whose != Whose.Wild || blueprint is null || NetworkRoomInfo.IsPvPRoom
            ? null : CaptureRules.Alive()?.GetIdealCaptureItemForDino(blueprint);
        ShowCanisters(reqCanister is not null);
        Hear(reqCanister?.SupplyAmountChanged, HandleCanisterAmountChanged);
        UpdateRequiredCanistersLabel();
    }

    void ShowCanisters(bool areShown)
    {
        tamingSpriteIcon.Alive()?.Enabled = areShown;
        requiredCannistersLabel.Alive()?.Enabled = areShown;
        tamingSpriteBG.Alive()?.Enabled = areShown;
        reqCanistersLabelBG.Alive()?.Enabled = areShown;

        int tier = areShown ? CaptureRules!.TierOf(reqCanister!) : 0;
        canisterTierLabel.Alive()?.text = tier.ToString(CultureInfo.InvariantCulture);
        canisterTierLabel.Alive()?.Object.Parent!.ActiveSelf = tier > 1;
    }

    void UpdateRequiredCanistersLabel()
    {
        if (reqCanister is null) return;

        tamingSpriteIcon.Alive()?.sprite = reqCanister.SpriteName;
        requiredCannistersLabel.Alive()?.text = FormatLabel(reqCanister.Amount, (int)MathF.Round(1 / TamingCaptureState.BASE_CAPTURE_BAR_INCREMENT));
    }

    string FormatLabel(int haveCount, int needCount) =>
        string.Create(CultureInfo.InvariantCulture,
            $"[{(haveCount < needCount ? NeedMoreColourCode : HaveEnoughColorCode)}]{Math.Min(haveCount, needCount)} / {needCount}[-]");

    void HandleCanisterAmountChanged(object? sender, SupplyEventArgs change) => UpdateRequiredCanistersLabel();
}
