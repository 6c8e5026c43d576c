/*
 * Plays random idle movements, one at a time, until the machine is needed for hatching. Fidget
 * stores the chosen movement in lastIndex and waits; SteamStart and SteamEnd, called by name, mark
 * its course, and SteamEnd sets lastIndex back to -1 so that the next can begin. Unfreeze does the
 * same for a movement that never ends.
 */
namespace PexloGames;

/// <summary>The machine that hatches eggs. While it is idle it moves now and then, with steam and noises.</summary>
public sealed class HatcheryAnimationSequence : Component
{
    const string hatchState = "HatcheryHatch";
    const float lowestPitch = 0.95f, highestPitch = 1.1f;

    /// <summary>
    /// The index of a trigger also picks its steam in the two arrays.
    /// </summary>
    static readonly System.Collections.Immutable.ImmutableArray<string> triggerNames = ["Fidget1", "Fidget2", "Fidget3"];

    /// <summary>An idle movement that takes longer than this is stuck and gets reset.</summary>
    static readonly Wait unfreezeTimer = Wait.Seconds(7);

    public Animator animator = null!;

    /// <summary>The bone that carries the egg.</summary>
    public SceneObject hatchSequenceEggBone = null!;

    /// <summary>The places of the steam, one for each idle movement.</summary>
    public SceneObject[] steamEffectStart = [], steamEffectEnd = [];

    /// <summary>
    /// lastIndex is the movement under way, or -1 for none. endIndex is the one whose steam started
    /// last; it outlives the movement, so that Fidget can avoid a repeat.
    /// </summary>
    int endIndex, lastIndex = -1;
    AudioSource? audiosource;
    Routine? fidgets, watchdog;
    /// <summary>
    /// StopAnimations clears this, so a call before OnStarted keeps the idle movements from
    /// beginning.
    /// </summary>
    bool isIdle = true;

    public bool isReady => lastIndex == -1;

    public void StartAnimations()
    {
        // Prevents a second pair of routines. It also clears isIdle, which is therefore set
        // afterwards.
        StopAnimations();
        isIdle = true;
        (fidgets, watchdog) = (Start(Fidget()), Start(Unfreeze()));
    }

    public void StopAnimations()
    {
        isIdle = false;
        Stop(fidgets);
        Stop(watchdog);
    }

    public void PerformEggHatch() => animator.Play(hatchState);

    [ByName]
    public void SteamStart()
    {
        if (lastIndex < 0 || lastIndex >= steamEffectStart.Length) return;

        endIndex = lastIndex;
        Restart(steamEffectStart[endIndex]);
    }

    [ByName]
    public void SteamEnd()
    {
        // With no steam for this index, lastIndex stays set and Unfreeze releases it later.
        if (isReady || endIndex >= steamEffectEnd.Length) return;

        lastIndex = -1;
        Restart(steamEffectEnd[endIndex]);
    }

    [ByName]
    public void PlaySound()
    {
        if (audiosource.Alive() is not { } source) return;

        source.pitch = Chance.Range(lowestPitch, highestPitch);
        source.Stop();
        source.Play();
    }

    protected override void OnStarted()
    {
        audiosource = Object.Get<AudioSource>();
        if (isIdle) StartAnimations();
    }

    IEnumerator<Wait> Fidget()
    {
        foreach (var steam in steamEffectStart.Concat(steamEffectEnd)) steam.ActiveSelf = false;
        while (true)
        {
            while (!isReady) yield return Wait.NextFrame;

            int next = Chance.Range(0, triggerNames.Length);
            // Draws again, a frame later, until the movement differs from the last one.
            while (next == endIndex)
            {
                yield return Wait.NextFrame;
                next = Chance.Range(0, triggerNames.Length);
            }
            lastIndex = next;
            animator.SetTrigger(triggerNames[next]);
            yield return Wait.NextFrame;
        }
    }

    IEnumerator<Wait> Unfreeze()
    {
        while (true)
        {
            yield return Wait.NextFrame;
            // The seconds count only from SteamStart on, when both indexes agree.
            if (isReady || lastIndex != endIndex) continue;

            int stuck = lastIndex;
            yield return unfreezeTimer;
            if (lastIndex != stuck || endIndex != stuck) continue;

            // Clears triggers that are still waiting, so none sets off a movement after the reset.
            foreach (string trigger in triggerNames) animator.ResetTrigger(trigger);
            lastIndex = -1;
        }
    }

    static void Restart(SceneObject effect)
    {
        effect.ActiveSelf = false;
        effect.ActiveSelf = true;
    }
}
