/*
 * Creates a label under the UI root and updates it from a coroutine that counts the pictures drawn
 * in each interval.
 */
namespace PexloGames;

/// <summary>Shows the frame rate in the middle of the screen.</summary>
public sealed class FrameRateDisplayer : Component
{
    const int fontSize = 24;

    public float frequency = 1;

    Label? label;

    protected override void OnStarted()
    {
        label = MakeLabel();
        Start(Measure());
    }

    /// <summary>
    /// The label hangs under the UI root and not under this object, so it must be removed
    /// separately.
    /// </summary>
    protected override void OnDestroyed() => Objects.Destroy(label.Alive()?.Object);

    IEnumerator<Wait> Measure()
    {
        while (true)
        {
            int pictures = Pictures.Count;
            var begun = Platform.UtcNow;
            yield return Wait.Seconds(frequency);

            // The measured time is used because a wait can last longer than asked: 90 pictures in
            // 1.5 seconds give 60.
            double passed = (Platform.UtcNow - begun).TotalSeconds;
            if (passed > 0) label.Alive()?.text = FormattableString.Invariant($"FPS: {Math.Round((Pictures.Count - pictures) / passed)}");
        }
    }

    static Label? MakeLabel()
    {
        if (UIFramework.Instance is not { } framework) return null;

        var made = new SceneObject("Frame rate").Add<Label>();
        made.Object.SetParent(framework.uiRoot);
        made.fontSize = fontSize;
        made.Colour = Colour.White;
        return made;
    }
}
