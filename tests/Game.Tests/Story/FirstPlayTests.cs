namespace PexloGames.Tests;

/// <summary>What a new player is taught, from his first moment on.</summary>
public class FirstPlayTests
{
    [Fact]
    public void A_new_player_learns_to_ride()
    {
        using var game = new GameHost("Bootstrap");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Start", 20));
        game.Run(2);
        game.Player.Click("Confirm");
        Assert.True(game.Player.RunUntil(static () => Shown == "Click your dinosaur", 60), Shown0(game));

        game.Player.Click(game.Do(static () => TutorialDino.First!.Object.Name) + "/Clickable");
        game.Run(0.5f);
        Assert.True("Climb into the saddle" == game.Do(static () => Shown), game.Do(() => { var d=TutorialDino.First!; return $"{Shown} {d.dinoPositionStatus} {d.Owner == Game.LocalRider} {d.Owner?.isInTransition} {d.IsMounted} {GameCamera.Instance?.InteractablesRaycaster?.Enabled} {string.Join("|", Log.Entries.TakeLast(8).Select(e => e.Text))}"; }));
    }

    static string Shown0(GameHost game) => game.Do(() => $"{Shown} {TutorialManager.Instance?.currentTutorial} {Game.CurrentOutOfHabitatDino} {string.Join(",", Objects.All<Dino>().ToArray().Select(d => d.Object.Name + " " + d.Owner))}");

    /// <summary>What the player reads.</summary>
    static string? Shown => TutorialManager.Instance is { tutorialUIUnit: { LabelParent.Showing: true } unit } ? unit.tutorialUILabel.uILabel.text : null;
}
