namespace PexloGames;

/// <summary>Asks the player before a dinosaur moves from the holding pen into a habitat.</summary>
public sealed class MoveCapturedDinoMenuManager : Component
{
    const float secondsToSeeNewHome = 3.5f;

    public SystemDialogPopup dialogPanel = null!;

    public Dino? clickedDino { get => field.Alive(); set; }

    static HabitatManager Homes => HabitatManager.Instance;

    public void Ask(Dino dino)
    {
        clickedDino = dino;
        dialogPanel.SetHeaderTerm(Terms.Say("Move {DINO} to a Habitat?", ("DINO", dino.species)));
        dialogPanel.SetBodyTerm(Terms.Say("Do you want to move {DINO} to a Habitat in your base?", ("DINO", dino.species)));
        dialogPanel.Show();
    }

    protected override void OnStarted()
    {
        dialogPanel.AddAcceptCallback(PerformYesButtonActions);
        dialogPanel.AddDeclineCallback(() =>
        {
            dialogPanel.Hide();
            MainSceneUIManager.Instance?.StopShowing();
        });
    }

    void PerformYesButtonActions()
    {
        dialogPanel.Hide();
        if (clickedDino is not { } dino) // it has run away meanwhile
        {
            MainSceneUIManager.Instance?.StopShowing();
            return;
        }
        if (Homes.TryMoveToHabitat(dino))
        {
            dino.TellWhereItWent("{DINO} has a new home");
            if (MainSceneUIManager.Instance is { IsShowingSomething: true } ui) ui.ShowFromAbove(dino.Object, secondsToSeeNewHome);
            return;
        }
        MainSceneUIManager.Instance?.StopShowing();
        Tell.Player("There is no available habitat");
        Homes.OfferRoom(dino.characterData.GetHabitatForChar());
    }
}
