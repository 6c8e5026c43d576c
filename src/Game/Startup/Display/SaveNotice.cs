using System.Globalization;

namespace PexloGames;

/// <summary>Tells the player what happened to his saves. It shows above everything else, before the game asks him for anything.</summary>
public sealed class SaveNotice : Component
{
    const string goOn = "All right", tryAgain = "Try again", playAnyway = "Play as a guest";

    /// <summary>The height of the sheet without the message.</summary>
    const float heightOfRest = 222;

    SaveNews? shown;

    public Widget sheet = null!;
    public Label message = null!, log = null!;

    /// <summary>Starts a new game and gives up the saves. Shown only if they cannot be used.</summary>
    public Button decline = null!;
    public Button accept = null!;

    protected override void OnStarted()
    {
        accept.Clicks.Add(Accept);
        decline.Clicks.Add(static () => Preferences.News = null);
    }

    protected override void Tick()
    {
        if (Preferences.News == shown) return;

        shown = Preferences.News;
        if (shown?.What == SaveEvent.AreWrittenAgain && UIFramework.Instance is { } framework)
        {
            framework.ShowNews(TermOf(shown.What));
            Preferences.News = shown = null;
        }
        sheet.Object.ActiveSelf = shown is not null;
        if (shown is not null) Write(shown);
    }

    void Write(SaveNews news)
    {
        string time = news.SavedAt?.ToString(Terms.Translation("DateAndTime") ?? "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture) ?? "";
        DynamicLocalizedUILabel.On(message).SetTextFromTerm("TIME", time, TermOf(news.What));
        string? file = news.Log ?? LogFile.Path;
        if (!File.Exists(file)) file = null; // it went away with the folder
        DynamicLocalizedUILabel.On(log).SetTextFromTerm("FILE", file ?? RunningGame.Current.Setup.Saves ?? "",
            file is null ? "The folder is {FILE}" : "More about it is in {FILE}");
        sheet.height = heightOfRest + message.WrittenSize.Y;
        DynamicLocalizedUILabel.On(accept.Object.GetBelow<Label>(alsoInactive: true)!).SetTextFromTerm(news.IsKeptOut ? tryAgain : goOn);
        DynamicLocalizedUILabel.On(decline.Object.GetBelow<Label>(alsoInactive: true)!).SetTextFromTerm(playAnyway);
        decline.Object.ActiveSelf = news.IsKeptOut;
    }

    static void Accept()
    {
        if (Preferences.News is not { IsKeptOut: true })
        {
            Preferences.News = null;
            return;
        }
        Preferences.OpenAgain();
        if (Preferences.News is { IsKeptOut: true }) return;

        if (RunningGame.Current.Setup.Saves is { } folder) RunMark.Begin(folder);
        TransDDOL.Instance?.LoadSceneDirect(SceneNames.INIT_SCENE);
    }

    static string TermOf(SaveEvent what) => "Saves" + what;
}
