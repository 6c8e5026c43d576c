/*
 * Reports on the screen, the system and the commands, and switches display aids. Help writes to
 * the log, while the Print methods format a text and hand it to Answer, which shows it in the chat
 * preview. The handlers take an int to fit AddCommand and ignore it.
 */
using System.Text;

namespace PexloGames;

// Commands about the game's state and the machine.
partial class DevConsole
{
    public void Help(int value)
    {
        var text = new StringBuilder("Console commands: \nPlease check below the console:\n");
        foreach (string command in consoleCommands) text.Append("   ").Append(prefix).Append(command).Append('\n');
        Log.Info(text.ToString());
    }

    public void PrintSafeArea(int value) => Answer(TextOf(Screen.SafeArea));

    public void PrintUIRootViewport(int value)
    {
        // Without a framework or a camera there is no answer.
        if (UIFramework.Instance?.uiCamera is { } camera) Answer(TextOf(camera.viewport));
    }

    public void PrintScreenWidthHeight(int value) => Answer(FormattableString.Invariant($"{Screen.Width},{Screen.Height}"));
    public void PrintAndroidVersion(int value) => Answer("SDK level: " + Platform.SystemVersion);

    public void AddFramerateCounterToGUI(int num)
    {
        // Repeating the command adds no second counter.
        if (Object.Get<FrameRateDisplayer>() is null) Object.Add<FrameRateDisplayer>();
    }

    public void TurnOnMSAA(int num) => GameCamera.Instance.Camera.isMultisampled = true;
    public void TurnOffMSAA(int num) => GameCamera.Instance.Camera.isMultisampled = false;

    /// <summary>Writes into the chat, whose label is inactive before the first line.</summary>
    static void Answer(string text)
    {
        // Without a chat preview or a living label the text is dropped without a message.
        if (ChatPreviewParent.Instance?.latestMessages.Alive() is not { } label) return;

        label.text = text;
        label.Object.ActiveSelf = true;
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign in every language, so 0.5 is shown as
    /// 0.50 and the commas only separate the values.
    /// </summary>
    static string TextOf(Rect area) => FormattableString.Invariant($"(x:{area.X:F2}, y:{area.Y:F2}, width:{area.Width:F2}, height:{area.Height:F2})");
}
