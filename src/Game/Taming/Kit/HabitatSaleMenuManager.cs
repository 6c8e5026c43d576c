namespace PexloGames;

/// <summary>Asks the player before an empty habitat is demolished, for which he gets nothing.</summary>
public sealed class HabitatSaleMenuManager : Component
{
    public SystemDialogPopup dialogPanel = null!;

    Habitat? targetStable { get => field.Alive(); set; }

    public void ShowStableSalePopUp(Habitat stable)
    {
        targetStable = stable;
        dialogPanel.Show();
    }

    protected override void OnCreated()
    {
        dialogPanel.AddAcceptCallback(PerformYesButtonActions);
        dialogPanel.AddDeclineCallback(dialogPanel.Hide);
    }

    void PerformYesButtonActions()
    {
        if (targetStable is { } habitat) HabitatManager.Instance.DemolishHabitat(habitat);
        dialogPanel.Hide();
    }
}
