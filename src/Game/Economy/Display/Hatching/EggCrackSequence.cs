/*
 * Runs the hatching as one timed routine: it adds the effects to its own object, waits for the
 * player if asked, cracks the shell twice, pushes the pieces apart, bursts them and spawns the
 * dinosaur, which roars at the end. The effects find the sequence on that object and use its
 * Watcher, so the choice between film and world decides what they move or look at.
 */
namespace PexloGames;

/// <summary>
/// An egg that hatches by itself, without a purchase. With marks for the camera it is shown as a film; without them it happens in the
/// world beside the player.
/// </summary>
public sealed class EggCrackSequence : EggShow
{
    const float cameraSpeed = 0.75f;

    public Egg kind = null!;

    /// <summary>The dinosaur that hatches.</summary>
    public CharacterData Dino = null!;

    /// <summary>Hatching begins when the player is nearer than this. 0 begins at once.</summary>
    public float waitsWithin;

    public SceneObject? cameraStart, cameraEnd;
    public Sprite? FadeTransition;
    public Label? Title;

    /// <summary>
    /// CameraZoomer moves whatever this returns, so its calls below depend on IsFilm; otherwise
    /// they would move the player.
    /// </summary>
    public override SceneObject? Watcher => IsFilm ? Camera.Main?.Object : Game.LocalRider?.Object;

    bool IsFilm => cameraStart.Alive() is not null;

    protected override void OnStarted()
    {
        Title.Alive()?.Object.ActiveSelf = false;
        Start(Play());
    }

    IEnumerator<Wait> Play()
    {
        var cracker = Object.Add<EggHatchSequence.EggCracker>();
        cracker.Take(kind);
        var mover = Object.Add<EggHatchSequence.EggMover>();
        var shafts = Object.Add<EggHatchSequence.LightShaftModifier>();
        var fire = Object.Add<EggHatchSequence.ParticleFireIncrease>();
        var dino = Object.Add<EggHatchSequence.DinoHandler>();
        var zoomer = Object.Add<EggHatchSequence.CameraZoomer>();
        var bloom = Object.Add<EggHatchSequence.BloomModifier>();
        lightShafts.ActiveSelf = false;
        // A missing watcher also keeps it waiting. With a limit of 5, hatching begins at a
        // distance of 4.9 but not at 5.
        while (waitsWithin > 0 && !(Watcher.Alive() is { } player && Vector3.Distance(player.Position, Object.Position) < waitsWithin))
            yield return Wait.NextFrame;

        if (IsFilm) zoomer.Warp(cameraStart!);
        FadeTransition.Alive()?.FadeTo(0, 1);
        yield return Wait.Seconds(2);

        mover.Shake();
        cracker.CrackFirst();
        yield return Wait.Seconds(2);

        mover.Shake();
        cracker.CrackSecond();
        yield return Wait.Seconds(2);

        mover.ProcessSpin();
        if (IsFilm) zoomer.ZoomFromTo(cameraStart!, cameraEnd!, cameraSpeed);
        lightShafts.ActiveSelf = true;
        shafts.Show();
        // Pushes one piece after the other, each for about 1/12 second. Burst follows 2.5 seconds
        // later, which is enough for about 30 pieces; with more, both would move the same pieces.
        cracker.ProcessAll();
        fire.Burst();
        yield return Wait.Seconds(1);

        if (IsFilm) bloom.Lerp(2);
        yield return Wait.Seconds(0.5f);

        shafts.Hide();
        yield return Wait.Seconds(1);

        cracker.Burst();
        // Only the horizontal direction counts, so that the dinosaur does not tilt towards a
        // higher or lower player.
        if (!IsFilm && Watcher.Alive() is { } passer) SpawnPoint.Rotation = Turn.Look((passer.Position - SpawnPoint.Position).x0z());
        dino.Spawn(Dino, 1);
        yield return Wait.Seconds(2.5f);

        Egg.ActiveSelf = false;
        // The flight of the pieces loops without end, so it has to be stopped.
        cracker.StopAll();
        if (IsFilm) bloom.Lerp(-1);
        dino.Roar();
        yield return Wait.Seconds(0.25f);

        if (IsFilm) bloom.ProcessFlash();
        FlashFinish.shape.skinnedMesh = dino.Skin;
        FlashFinish.Object.ActiveSelf = true;
        Title.Alive()?.Object.ActiveSelf = true;
    }
}
