namespace PexloGames;

/// <summary>Limits a camera's picture to a square at the left edge of the screen.</summary>
public sealed class SetViewportToSquare : Component
{
    protected override void OnEnabled()
    {
        HearWhileOn(Screen.Resized, Follow);
        Follow();
    }

    void Follow() => Object.Get<Camera>()?.viewport = new(0, 0, (float)Screen.Height / Screen.Width, 1);
}
