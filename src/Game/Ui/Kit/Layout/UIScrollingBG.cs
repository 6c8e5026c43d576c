/*
 * Scrolls the texture inside the picture each tick by shifting the part that is shown, and
 * disables the picture by the X position of its object.
 */
namespace PexloGames;

/// <summary>A background that moves down until it has left the screen.</summary>
public sealed class UIScrollingBG : Component
{
    public float ScrollSpeed;
    public float screenFadeXPoint;

    Picture? uiTexture;
    float dist;

    protected override void OnStarted() => uiTexture = Object.Get<Picture>();

    protected override void Tick()
    {
        if (uiTexture.Alive() is not { } picture) return;

        // The remainder is taken before the cast, so the float stays small however long the game
        // runs.
        picture.part = picture.part with { Y = Numbers.Repeat(-(float)(Time.SinceStart * ScrollSpeed % 1), 1) };
        dist = Math.Clamp(Object.Position.X - screenFadeXPoint, 0, 1);
        // The picture is off while X is at or below screenFadeXPoint, and comes back above it.
        picture.Enabled = dist != 0;
    }
}
