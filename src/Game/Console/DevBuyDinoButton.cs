/*
 * Connects the button to DevBuyDino, which unlocks the previewed dinosaur, adds it to the habitats
 * and toggles its saddle. Outside development builds OnEnabled hides the object, and DevBuyDino
 * checks the build again, so calls from elsewhere do nothing either.
 */
namespace PexloGames;

/// <summary>Gives the player the selected dinosaur without payment. Only in development builds.</summary>
public sealed class DevBuyDinoButton : Component
{
    public DinoPreviewer dinoPreviewer = null!;
    public Button button = null!;

    public void DevBuyDino()
    {
        // Also returns if no dinosaur is previewed or if it has no blueprint; otherwise record is
        // that blueprint.
        if (!Debug.isDebugBuild || dinoPreviewer.CurrentlyPreviewedDino is not { dinoBlueprint: { } record }) return;

        SoundManager.Instance?.PlaySpendGems();
        Objects.First<DinoPurchaseHandler>()?.UnlockDinosaur(record.characterData, record.CurrentEvolutionLevel);
        HabitatManager.Instance.AddDino(record.characterData, record.CurrentEvolutionLevel).ToggleSaddle();
    }

    protected override void OnEnabled()
    {
        if (!Debug.isDebugBuild) Object.ActiveSelf = false;
    }

    protected override void OnStarted() => button.Clicks.Set(DevBuyDino);
}
