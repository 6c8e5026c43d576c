/*
 * Asks whether a caught dinosaur may leave the pen and carries out the answer. OnStarted connects
 * the popup's two buttons, and Ask puts the dinosaur into clickedDino, which the later answer
 * reads. A yes tries the move and offers room if it fails; a no, or the dinosaur's Leaving, ends
 * in Close.
 */
namespace PexloGames;

/// <summary>Asks the player before a dinosaur moves from the holding pen into a habitat.</summary>
public sealed class MoveCapturedDinoMenuManager : Component
{
    const float secondsToSeeNewHome = 3.5f;

    public SystemDialogPopup dialogPanel = null!;

    /// <summary>The question closes if it runs away.</summary>
    public Dino? clickedDino
    {
        get => field.Alive();
        set
        {
            // The old dinosaur is unheard before the field changes; otherwise its leaving could
            // close a question about another one.
            Unhear(field.Alive()?.Object.Leaving, Close);
            field = value;
            Hear(value?.Object.Leaving, Close);
        }
    }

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
        dialogPanel.AddDeclineCallback(Close);
    }

    void Close()
    {
        // clickedDino stays set after an answer, so its Leaving can still arrive here. Without
        // this check it would stop whatever the main scene shows by then.
        if (!dialogPanel.IsOpen) return;

        dialogPanel.Hide();
        MainSceneUIManager.Instance?.StopShowing();
    }

    void PerformYesButtonActions()
    {
        dialogPanel.Hide();
        if (clickedDino is not { } dino) return;

        if (Homes.TryMoveToHabitat(dino))
        {
            dino.TellWhereItWent("{DINO} has a new home");
            // A reason from WhyNot ends the view at once; with none, a view that is already open
            // moves on to the dinosaur.
            if (Needs.Peace.WhyNot() is not null) MainSceneUIManager.Instance?.StopShowing();
            else if (MainSceneUIManager.Instance is { IsShowingSomething: true } ui) ui.ShowFromAbove(dino.Object, secondsToSeeNewHome);
            return;
        }
        MainSceneUIManager.Instance?.StopShowing();
        var home = dino.characterData.GetHabitatForChar();
        Homes.OfferRoom(home);
        Tell.Player(Homes.WayToRoom(home)); // over the recipe, which would hide it
    }
}
