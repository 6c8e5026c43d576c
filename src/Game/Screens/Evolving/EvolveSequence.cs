namespace PexloGames;

/// <summary>Shows an evolution: the dinosaur roars, light covers it, and then its new body appears.</summary>
public sealed class EvolveSequence : Component
{
    const float delaySeconds = 0.33f, fillSeconds = 0.5f, fullSeconds = 0.5f, secondsAfterRoar = 1;

    static readonly Colour light = new(0.93f, 0.88f, 1);

    /// <summary>The parent of the models. Everything below it is deleted at the end.</summary>
    public SceneObject modelPivot = null!;
    public ParticleSystem evolveEmission = null!;

    /// <summary>Also plays while a question covers the page, and ends when the page closes.</summary>
    public AudioSource? sound;

    Action? roarFinishedHandler, onEnd;
    bool tweenSequenceFinished, roarFinished;

    /// <summary>Call this after the dinosaur has evolved. The old body is created for the sequence.</summary>
    public void DoEvolveSequence(PlayerDino selectedDino, Action? onComplete)
    {
        Clear();
        onEnd = onComplete;
        if (!IsActive) return; // he has changed the page since he pressed the button

        var younger = new DinoBlueprint(selectedDino) { CurrentEvolutionLevel = selectedDino.CurrentEvolutionLevel - 1 };
        Dino old = DinoSpawner.SpawnOnPage(younger, modelPivot), grown = DinoSpawner.SpawnOnPage(new DinoBlueprint(selectedDino), modelPivot);
        roarFinishedHandler = () => grown.After(Wait.RealSeconds(secondsAfterRoar), () =>
        {
            Unhear(grown.OnRoarFinished, roarFinishedHandler);
            roarFinished = true;
            TryToFinish();
        });
        Hear(grown.OnRoarFinished, roarFinishedHandler);
        Flood(old, grown);
    }

    /// <summary>If the player has changed the page meanwhile, the sequence continues with its end.</summary>
    protected override void OnEnabled() => Finish();

    protected override void OnDisabled()
    {
        Clear();
        sound.Alive()?.Stop();
    }

    void Flood(Dino old, Dino grown)
    {
        SkinnedRenderer oldSkin = old.dinoMeshRenderer!, grownSkin = grown.dinoMeshRenderer!;
        (oldSkin.Enabled, grownSkin.Enabled) = (true, false);
        float fillIterator = 0;
        bool tryingToSetRoar = true;

        Tweens.Sequence().As(Id)
            .Do(() =>
            {
                evolveEmission.Object.ActiveSelf = true;
                evolveEmission.Play();
                SoundManager.Instance?.PlayOnce(sound, 1);
            })
            .Wait(delaySeconds)
            .Append(Tweens.To(() => fillIterator, fill =>
            {
                if (tryingToSetRoar)
                {
                    old.PlayRoar();
                    grown.PlayRoar();
                }
                tryingToSetRoar &= !old.animator.GetBool(AnimationManager.ROAR);
                Fill(fill);
            }, 1, fillSeconds, old))
            .Do(() => (oldSkin.Enabled, grownSkin.Enabled) = (false, true))
            .Wait(fullSeconds)
            .Append(Tweens.To(() => fillIterator, Fill, 0, fillSeconds, grown))
            .Do(() => evolveEmission.Stop())
            .OnComplete(() =>
            {
                tweenSequenceFinished = true;
                TryToFinish();
            });

        void Fill(float fill)
        {
            fillIterator = fill;
            AbilityEffectBehaviour.SetFloodFill(oldSkin, fill, light);
            AbilityEffectBehaviour.SetFloodFill(grownSkin, fill, light);
        }
    }

    void TryToFinish()
    {
        if (roarFinished && tweenSequenceFinished) Finish();
    }

    void Finish()
    {
        var end = onEnd;
        onEnd = null;
        Clear();
        end?.Invoke();
    }

    void Clear()
    {
        Tweens.Kill(Id);
        modelPivot.DestroyAllChildren();
        evolveEmission.Object.ActiveSelf = false;
        tweenSequenceFinished = roarFinished = false;
    }
}
