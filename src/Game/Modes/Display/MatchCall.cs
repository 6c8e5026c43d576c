using System.Globalization;

namespace PexloGames;

/// <summary>Calls out the great moments of a match in large letters over the world.</summary>
public sealed class MatchCall : UIParent
{
    const float secondsOfNumber = 1.5f, punchSeconds = 0.4f;

    static readonly PerGame<MatchCall?> live = new(() => null);

    public Label word = null!, line = null!;

    /// <summary>Behind the second line.</summary>
    public SceneObject plate = null!;
    public AudioClip? tick;

    Routine? leaving;

    public static MatchCall? Instance => live.Value.Alive();

    /// <param name="more">Stands below, in small letters.</param>
    public void Say(string text, string more, float seconds)
    {
        (word.text, line.text) = (text, more);
        plate.ActiveSelf = more != "";
        Stop(leaving);
        Show();
        leaving = After(Wait.Seconds(seconds), Hide);
    }

    /// <summary>Also says what can be done about it.</summary>
    public void SayNoEnemies(bool canChangeSides, float seconds)
    {
        string remedy = Net.OfflineMode ? MenuSwitches.WhyAlone
            : canChangeSides ? "You're all on one side. Press {Scores}, and change sides!"
            : "Others can join at any time. With {Scores} you can go home.";
        Say(Terms.Say("No enemies!"), Terms.Say(remedy), seconds);
    }

    /// <summary>Counts the last seconds.</summary>
    public void Count(int secondsLeft)
    {
        Say(secondsLeft.ToString(CultureInfo.InvariantCulture), "", secondsOfNumber);
        word.Object.PunchScale(new(0.3f), punchSeconds);
        SoundManager.Instance?.PlayOnce(tick, 1);
    }

    protected override void OnCreated() => live.Value = this;

    /// <summary>
    /// Whoever leaves the match takes no call along, and whoever has fallen only hears the last seconds counted. Whoever looks at the scores sees
    /// nothing else.
    /// </summary>
    protected override void Tick()
    {
        Object.Get<Widget>()!.alpha = PlayerScreen.Instance is { HasPopupWindowWaiting: true } ? 0 : 1;
        if (SceneLoader.loadingScene || plate.ActiveSelf && PlayerScreen.IsFilmRunning) Hide();
    }
}
