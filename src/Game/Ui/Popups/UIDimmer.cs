namespace PexloGames;

/// <summary>Darkens the screen and lifts single things out of the dark.</summary>
[Unfinished("it does not get dark yet")]
public sealed class UIDimmer : Component
{
    static readonly PerGame<UIDimmer?> only = new(() => null);

    public float maxAlpha = 0.7f;
    public Sprite dimSprite = null!;

    public static UIDimmer? instance => only.Value.Alive();

    [ByName] public void Dim() { }
    [ByName] public void Undim() { }
    public void BringPanelToFront(Panel panel) { }
    public void BringWidgetToFront(Widget widget) { }
    public void RestoreDepth(Panel panel) { }
    public void RestoreDepth(Widget widget) { }

    protected override void OnCreated() => only.Value = this;
}
