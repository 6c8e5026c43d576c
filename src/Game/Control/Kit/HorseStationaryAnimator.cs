/*
 * Passes commands on to the Animator beside it and keeps the AnimalMovement informed. Howling,
 * baring teeth, the personality animation and lying down first ask the movement for permission and
 * then report that they begin; attacking, dying and the spawn jump do not ask. Tick notices when
 * such an animation has been left and tells the movement.
 */
namespace PexloGames;

/// <summary>Triggers the animations that an animal can only play while it stands.</summary>
public sealed class HorseStationaryAnimator : Component
{
    static readonly int flying = Animator.Hash("flying"), lying = Animator.Hash("lying_down");

    /// <summary>The trigger of the animation that only this species has.</summary>
    public string personalityTrigger = "";

    Animator anim = null!;
    AnimalMovement? horseMovement;
    /// <summary>
    /// The animator's state as of the last Tick, kept to notice a change.
    /// </summary>
    StateInfo state;

    public Signal attackAnimFinished { get; } = new();
    public Signal<bool> LyingStateChanged { get; } = new();

    public bool lyingDown { get; private set; }

    [ByName]
    public void SpawnJump()
    {
        if (Object.IsActive) anim.SetBool("SpawnJump", true);
    }

    [ByName] public void Attack() => anim.SetTrigger("attack1");
    [ByName] public void Die() => anim.SetTrigger("die");
    [ByName] public void Howl() => PlayStanding("ranged");
    [ByName] public void BareTeeth() => PlayStanding("BareTeeth");
    [ByName] public void PersonalityAnimation() => PlayStanding(personalityTrigger);

    [ByName]
    public void LieDownSwitch()
    {
        if (lyingDown) StandUp();
        else LieDown();
    }

    [ByName]
    public void LieDown()
    {
        // Without a movement, or if it refuses, nothing changes and no signal is raised.
        if (horseMovement.Alive() is not { } movement || !movement.CanDoStationaryAnimation()) return;

        SetLying(true);
        movement.PerformingStationaryAnim();
        LyingStateChanged.Raise(true);
    }

    [ByName]
    public void StandUp()
    {
        // The flag is the one that FlyingAnimalMovement sets, so a flying animal ignores this
        // call.
        if (anim.GetBool(flying)) return;

        SetLying(false);
        LyingStateChanged.Raise(false);
    }

    protected override void OnCreated() => anim = Object.Get<Animator>()!;

    protected override void OnStarted()
    {
        Hear(anim.GetBehaviour<AttackEndSMB>()?.AttackEnded, () => attackAnimFinished.Raise());
        // Until this has run, the animations that need permission do nothing.
        horseMovement = Object.Get<AnimalMovement>();
    }

    /// <summary>The animal can walk again when such an animation is over.</summary>
    protected override void Tick()
    {
        var before = state;
        state = anim.State;
        // Asks the state that was left, not the new one: going from a howl to standing, it is the
        // howl's behaviours that count. The name must differ, so progress within one state does
        // not count as an end.
        if (state.Name != before.Name && (anim.Has<StationaryHorseBehaviour>(before) || anim.Has<AnimatorGameStateBehaviour>(before)))
            horseMovement.Alive()?.StationaryAnimFinished();
    }

    void PlayStanding(string trigger)
    {
        // The check comes before the trigger, so a refused animation is not left waiting in the
        // animator.
        if (horseMovement.Alive() is not { } movement || !movement.CanDoStationaryAnimation()) return;

        anim.SetTrigger(trigger);
        movement.PerformingStationaryAnim();
    }

    /// <summary>
    /// Changes the property and the animator's flag together, so that LieDownSwitch decides by what
    /// the animator was told.
    /// </summary>
    void SetLying(bool lies)
    {
        lyingDown = lies;
        anim.SetBool(lying, lies);
    }
}
