/*
 * Projects a ring, drawn once in code, onto the ground at the current target. SetTarget switches
 * the object on or off and places it at once. LateTick then keeps it there, and switches it off
 * once the target is no longer alive.
 */
namespace PexloGames;

/// <summary>The ring on the ground around the current target.</summary>
public sealed class TargetIndicator : Component
{
    const int side = 128;
    const float middleOfLine = 0.86f, halfLine = 0.07f;

    static readonly PerGame<Texture> ring = new(DrawRing, lasting: true);

    public Projector selectTargetProjector = null!;

    SceneObject? target { get => field.Alive(); set; }

    public void SetTarget(SceneObject? target)
    {
        this.target = target;
        Object.ActiveSelf = target is not null;
        Follow();
    }

    public void SetParticleRadius(float size) => selectTargetProjector.orthographicSize = size;

    protected override void OnCreated()
    {
        selectTargetProjector.material?.MainTexture = ring.Value;
        Object.ActiveSelf = target is not null;
    }

    protected override void LateTick() => Follow();

    void Follow()
    {
        // Only the projector goes dark during a film, so the object stays active and the ring
        // comes back afterwards.
        selectTargetProjector.Enabled = !PlayerScreen.IsFilmRunning;
        if (target is { } followed) Object.Position = followed.Position;
        else Object.ActiveSelf = false;
    }

    static Texture DrawRing()
    {
        var pixels = new Rgba[side * side];
        for (int i = 0; i < pixels.Length; i++)
        {
            float x = (i % side + 0.5f) / side * 2 - 1, y = (i / side + 0.5f) / side * 2 - 1, fromMiddle = MathF.Sqrt(x * x + y * y);
            // Full up to 0.07 - 4 / 128 = 0.039 from the middle of the line, then fading over two
            // pixels: 0.05 away gives 0.02 * 32 = 0.64, so 163.
            byte share = (byte)(255 * Math.Clamp((halfLine - MathF.Abs(fromMiddle - middleOfLine)) * side / 4, 0, 1));
            pixels[i] = new(share, share, share, share);
        }
        return new Texture(side, side, pixels) { Name = "Ring" };
    }
}
