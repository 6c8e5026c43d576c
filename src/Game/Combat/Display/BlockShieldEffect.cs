/*
 * Drives the particle dome of a block. OnEnabled plays it, grows it from nothing and switches the
 * object off after the duration of the dome's particle system. UpdateEffectToBlockTier restores
 * the intact state before it colours or breaks the dome, and Surround fits the dome to a body.
 * Both rely on the behaviour that OnCreated looks up.
 */
namespace PexloGames;

/// <summary>The dome around a blocking dinosaur. Its colour shows the position in the chain of blocks, and the last attack breaks it.</summary>
public sealed class BlockShieldEffect : Component
{
    const float secondsToGrow = 0.2f;

    /// <summary>The gravity for the pieces of a broken dome.</summary>
    public float gravityModifer = 2;

    TamingEffectBehaviour tamingEffectBehaviour = null!;

    public void UpdateEffectToBlockTier(int blockCount)
    {
        // Undoes a former break first, since that leaves emission off and gravity on, which the
        // colour cases do not touch.
        ResetShield();
        switch (blockCount)
        {
            case 0: SetColour(new(0.38f, 0.7f, 0.86f)); break;
            case 1: SetColour(new(1, 0.92156863f, 0.015686275f)); break;
            case 2: SetColour(new(1, 0, 0)); break;
            default:
                tamingEffectBehaviour.domePsys.emission.enabled = false;
                tamingEffectBehaviour.domePsys.main.gravity = gravityModifer;
                break;
        }
    }

    /// <summary>Stretches the dome over the whole body, from snout to tail, and its rider.</summary>
    public void Surround(BattleEntity entity)
    {
        const float room = 1.15f, leastWidth = 0.6f, leastHeight = 0.5f, aboveSaddle = 1.7f; // the least as shares of half its length

        var (body, dome) = (entity.Object, tamingEffectBehaviour.domePsys.Object);
        var feet = body.PointFromWorld(Object.Position);
        // The height above the saddle is divided by the scale because the points are in the body's
        // own units: at a scale of 2, 1.7 becomes 0.85.
        Vector3 head = From(Point.Head), tail = From(Point.TailTip), rider = From(Point.Saddle) + new Vector3(0, aboveSaddle / body.LocalScale.Y, 0);
        var ground = Footprint.Of(body);
        // The back lies at least half as far behind the feet as the front lies ahead. With a front
        // of 2 and a tail at -0.5, back is -1, middle 0.5 and length, which is half the extent,
        // 1.5.
        float front = MathF.Max(head.Z, ground.Snout / body.LocalScale.Z - feet.Z), back = MathF.Min(tail.Z, -front / 2);
        float middle = (front + back) / 2, length = (front - back) / 2;
        float width = MathF.Max(2 * ground.Radius / body.LocalScale.X, length * leastWidth), height = MathF.Max(MathF.Max(head.Y, rider.Y), length * leastHeight);
        Vector3 size = new(width, height, length);
        dome.LocalPosition = new(0, 0, middle);
        // A Reach above 1 means that the point lies outside the ellipsoid, so all axes grow by the
        // larger one: 1.2 gives 1.2 * 1.15 = 1.38 times the size.
        dome.LocalScale = size * MathF.Max(1, MathF.Max(Reach(head), Reach(rider))) * room;

        Vector3 From(Point point) => body.PointFromWorld(entity.RigPoint(point).Position) - feet;
        float Reach(Vector3 place) => ((place - new Vector3(0, 0, middle)) / size).Length();
    }

    /// <summary>Plays when the dome is hit.</summary>
    public void PlayLightingEffect()
    {
        if (tamingEffectBehaviour.lightingDeathParticles.Alive() is not { } sparks) return;

        // ResetShield deactivates this object, so it has to be active again before it plays.
        sparks.Object.ActiveSelf = true;
        sparks.Play();
    }

    protected override void OnCreated() => tamingEffectBehaviour = Object.Get<TamingEffectBehaviour>()!;

    protected override void OnEnabled()
    {
        tamingEffectBehaviour.domePsys.Play();
        After(Wait.Seconds(tamingEffectBehaviour.domePsys.main.duration), () => Object.ActiveSelf = false);
        Object.LocalScale = Vector3.Zero;
        // Ends a growth that is still running, so that two tweens do not set the same scale.
        Tweens.Kill(Id);
        Object.ScaleTo(1, secondsToGrow).As(Id);
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);

    void ResetShield()
    {
        tamingEffectBehaviour.lightingDeathParticles.Alive()?.Object.ActiveSelf = false;
        tamingEffectBehaviour.domePsys.emission.enabled = true;
        tamingEffectBehaviour.domePsys.main.gravity = 0;
    }

    void SetColour(Colour colour)
    {
        Tint(tamingEffectBehaviour.domePsys, colour);
        Tint(tamingEffectBehaviour.fencePSys, colour);
        Tint(tamingEffectBehaviour.hexRingPsys, colour);
        Tint(tamingEffectBehaviour.groundSwirlPsys, colour);
    }

    static void Tint(ParticleSystem? system, Colour colour) => system.Alive()?.main.startColour = new() { colour = colour };
}
