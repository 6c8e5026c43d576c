namespace PexloGames;

/// <summary>A dinosaur becomes another: it roars, light floods it, and when the light goes it has its new body.</summary>
public sealed class EvolveSequence : Component
{
    const float before = 0.33f, fillSeconds = 0.5f, fullSeconds = 0.5f, afterRoar = 1;

    static readonly Colour light = new(0.93f, 0.88f, 1);

    /// <summary>All below it belongs to the sequence.</summary>
    public SceneObject modelPivot = null!;
    public ParticleSystem evolveEmission = null!;
    public AudioClip? sound;

    Action? roarFinishedHandler, onEnd;
    bool tweenSequenceFinished, roarFinished;

    /// <summary>For one that has just evolved.</summary>
    public void DoEvolveSequence(PlayerDino selectedDino, Action? onComplete)
    {
        Clear();
        onEnd = onComplete;
        var younger = new DinoBlueprint(selectedDino) { CurrentEvolutionLevel = selectedDino.CurrentEvolutionLevel - 1 };
        Dino old = Place(younger), grown = Place(new DinoBlueprint(selectedDino));
        roarFinishedHandler = () => grown.After(Wait.Seconds(afterRoar), () =>
        {
            grown.OnRoarFinished -= roarFinishedHandler;
            roarFinished = true;
            TryToFinish();
        });
        grown.OnRoarFinished += roarFinishedHandler;
        Flood(old, grown);
    }

    /// <summary>Whoever has looked at another page meanwhile comes back to its end.</summary>
    protected override void OnEnabled() => Finish();
    protected override void OnDisabled() => Clear();

    Dino Place(DinoBlueprint blueprint)
    {
        var dino = DinoSpawner.SpawnUIDisplayDino(blueprint, modelPivot, Vector3.Zero, Quaternion.Identity);
        dino.Object.LocalScale = new(blueprint.characterData.displayModelScale);
        return dino;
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
            .Wait(before)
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
