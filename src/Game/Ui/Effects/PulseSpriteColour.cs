/*
 * Runs a routine that moves a blend value between 0 and 1 and back, one step a frame, and colours
 * the sprite by it. A start is ignored while the routine runs or the object is inactive.
 */
namespace PexloGames;

/// <summary>Draws attention to a sprite by pulsing its colour towards light blue.</summary>
public sealed class PulseSpriteColour : Component
{
    public Colour startingColour = Colour.White, lightBlue = new(0, 0.69803f, 1);
    public Sprite targetSprite = null!;
    public float speed = 2;

    Routine? pulse;
    int sign = 1;

    [ByName]
    public void StartPulse()
    {
        if (Object.IsActive && pulse is not { HasEnded: false }) pulse = Start(Pulse());
    }

    [ByName]
    public void StopPulseAndRestoreColour()
    {
        Stop(pulse);
        pulse = null;
        targetSprite.Colour = startingColour;
    }

    IEnumerator<Wait> Pulse()
    {
        for (float t = 0; ;)
        {
            t += Delta * speed * sign;
            // At speed 2 each direction takes half a second. The sign outlives the routine: if it
            // is -1 at a restart, t falls below 0 in the first frame and the direction turns.
            if (t is > 1 or < 0) sign = t > 1 ? -1 : 1;
            t = Math.Clamp(t, 0, 1);
            targetSprite.Colour = startingColour.Toward(lightBlue, t);
            yield return Wait.NextFrame;
        }
    }
}
