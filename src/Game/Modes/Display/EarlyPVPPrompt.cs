/*
 * Offers a match through three buttons: two dismiss the prompt, and the third checks for teams,
 * finds a mount if needed and loads the scene. Dismissal hides the window at once and destroys its
 * object later, which raises Destroyed.
 */
namespace PexloGames;

/// <summary>Asks a player of the story whether he wants to try a match.</summary>
public sealed class EarlyPVPPrompt : PopupWindow
{
    const float secondsToLeave = 2;

    public Button pvpButton = null!, continueStory = null!, closeButton = null!;
    public SceneReference pvpScene = new();

    public Signal Destroyed { get; } = new();

    public override bool HideMenuWhenShowing => true;

    public void HidePrompt()
    {
        Hide();
        Objects.Destroy(Object, secondsToLeave);
    }

    /// <summary>Takes a dinosaur along if the player has one.</summary>
    public void LoadPVPScene()
    {
        Hide();
        // The check may itself open the question about going online. When it fails, this prompt is
        // dismissed and no scene is loaded.
        if (!MultiplayerUI.FindsTeams())
        {
            HidePrompt();
            return;
        }
        // A rider without a mount gets the first inhabitant. With no rider, a mount already or no
        // inhabitants, the scene loads without this step.
        if (Game.LocalRider is { MountedDino: null } rider && HabitatManager.Instance.GetAllInhabitants() is [var first, ..])
            HabitatManager.Instance.MoveOutOfHabitat(first.FacilityEntityID, rider, progressQuest: false, playAsWild: true);
        SceneLoader.PrepareAndLoadNewScene(pvpScene, RoomType.TeamPvP);
    }

    protected override void OnCreated()
    {
        continueStory.Clicks.Add(HidePrompt);
        closeButton.Clicks.Add(HidePrompt);
        pvpButton.Clicks.Add(LoadPVPScene);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Destroyed.Raise();
    }
}
