namespace Engine;

/// <summary>
/// Runs the states of an animator controller. It calls game code that may do anything: disable the animator, start another state or destroy
/// the character.
/// </summary>
sealed partial class StateMachine
{
    const double almostZero = 0.0000001, almostOne = 1 - almostZero; // events at the exact ends of a clip belong to the current cycle

    readonly Animator animator;
    readonly ControllerPlan plan;
    readonly StateBehaviour[] behaviours;

    readonly PlayedState beneath;
    PlayedState current, next;
    (int State, float Time, float Over)? wanted;
    float blended, blendSeconds;
    bool hasBegun;
    int run;

    public float[] Values { get; }
    public ControllerPlan Plan => plan;
    public PlayedState Current => current;
    public PlayedState? Next => next.IsOn ? next : null;

    /// <summary>The state that continues below the current or the next one.</summary>
    public PlayedState? Beneath => beneath.IsOn ? beneath : null;

    /// <summary>The progress of the transition from the current state to the next one, from 0 to 1.</summary>
    public float Share => !next.IsOn ? 0 : blendSeconds <= 0 ? 1 : Numbers.Soft(blended / blendSeconds);

    /// <summary>The seconds in which the previous pose fades out after a change without a transition.</summary>
    public float CutSeconds { get; set; }

    public StateMachine(Animator animator, ControllerPlan plan)
    {
        (this.animator, this.plan) = (animator, plan);
        int most = plan.States.Max(state => state.Clips.Length);
        (current, next, beneath) = (new PlayedState(most), new PlayedState(most), new PlayedState(most));
        Values = [.. plan.FirstValues];
        behaviours = [.. plan.Controller.behaviours.Select(Copier.CopyRecord)];
        BeginFirst();
    }

    /// <summary>Returns to the first state and the first parameter values. The behaviours are kept and not informed.</summary>
    public void Restart()
    {
        run++;
        plan.FirstValues.CopyTo(Values, 0);
        wanted = null;
        BeginFirst();
    }

    public void Request(int state, float time, float over) => wanted = (state, time, over);

    /// <summary>Called when the animator is disabled. Behaviours that were told about a state are told that it has ended.</summary>
    public void Stop()
    {
        run++;
        if (!hasBegun) return;

        hasBegun = false;
        for (int i = 0; i < behaviours.Length; i++)
            if (current.Plan.Behaviours.Contains(i) || next.IsOn && next.Plan.Behaviours.Contains(i)) Tell(behaviours[i], Moment.Disabled, current);
    }

    public void Step(float delta, float scale)
    {
        int here = run;
        if (!hasBegun)
        {
            hasBegun = true;
            Tell(Moment.Entered, current);
        }
        if (run == here) Change(scale);
        if (run != here) return;

        current.Advance(delta, Values, scale);
        if (next.IsOn)
        {
            next.Advance(delta, Values, scale);
            blended += Math.Abs(delta);
        }

        StepBeneath(delta, scale);

        CallEvents(current);
        if (run == here && next.IsOn) CallEvents(next);
        if (run == here) Tell(Moment.Updated, current);
        if (run == here && next.IsOn) Tell(Moment.Updated, next);
        if (run == here && next.IsOn && blended >= blendSeconds) FinishBlend();
    }

    /// <summary>
    /// Updates the state that continues below. It takes over the progress from the state above, so that the legs move on without a jump.
    /// </summary>
    void StepBeneath(float delta, float scale)
    {
        int wanted = next.IsOn && next.Plan.Beneath >= 0 ? next.Plan.Beneath : current.Plan.Beneath;
        if (wanted < 0)
        {
            beneath.Index = -1;
            return;
        }
        if (beneath.Index != wanted)
        {
            double time = current.Index == wanted ? current.Time : next.Index == wanted ? next.Time : 0;
            beneath.Begin(plan.States[wanted], wanted, time, Values, scale);
        }
        beneath.Advance(delta, Values, scale);
    }

    void BeginFirst()
    {
        var first = plan.States[0];
        double time = first.BeginsAnywhere ? animator.Id * 0.618034 % 1 : 0;
        current.Begin(first, 0, time, Values, 1);
        next.Index = beneath.Index = -1;
        hasBegun = false;
        CutSeconds = 0;
    }

    /// <summary>Changes to the requested state, or else follows the first transition whose conditions are met.</summary>
    void Change(float scale)
    {
        if (wanted is { } request)
        {
            wanted = null;
            if (request.Over > 0) Enter(request.State, request.Time, request.Over, scale);
            else Cut(request.State, request.Time, scale);
            return;
        }

        var here = next.IsOn ? next : current;
        if ((UrgentWay(here) ?? OpenWay(here)) is not { } way) return;

        foreach (var condition in way.Conditions)
            if (condition.Parameter >= 0 && plan.Parameters[condition.Parameter].Kind == ParameterKind.Trigger) Values[condition.Parameter] = 0;
        here.EndsByItself = way.WaitsForEnd;
        Enter(way.To, 0, way.Over, scale);
    }

    /// <summary>The transition that may start from any state. A state further down in the list does not interrupt one that stands above it.</summary>
    WayPlan? UrgentWay(PlayedState from)
    {
        foreach (var way in plan.Anywhere)
        {
            bool leadsHere = way.To == from.Plan.Whole;
            if ((way.Again || !leadsHere) && IsOpen(way, from)) return way;
            if (leadsHere) return null;
        }
        return null;
    }

    WayPlan? OpenWay(PlayedState from)
    {
        foreach (var way in from.Plan.Next)
            if (IsOpen(way, from)) return way;
        return null;
    }

    /// <summary>A transition cannot lead back to the state that is just being left, because its end may still change the conditions.</summary>
    bool IsOpen(WayPlan way, PlayedState from) =>
        (way.Again || way.To != from.Index && !(next.IsOn && way.To == current.Index)) && way.IsOpen(Values, from);

    /// <summary>Starts the transition to a state. If another transition is running, its target is replaced.</summary>
    void Enter(int state, float time, float over, float scale)
    {
        int here = run;
        if (next.IsOn)
        {
            CutSeconds = over;
            FinishBlend();
            if (run != here) return;
        }
        next.Begin(plan.States[state], state, beneath.Index == state ? beneath.Time : time, Values, scale);
        (blended, blendSeconds) = (0, over);
        Tell(Moment.Entered, next);
    }

    void Cut(int state, float time, float scale)
    {
        const float softCutSeconds = 0.12f;
        int here = run;
        if (next.IsOn) FinishBlend();
        if (run != here) return;

        CutSeconds = softCutSeconds;
        next.Begin(plan.States[state], state, time, Values, scale);
        FinishBlend();
        if (run == here) Tell(Moment.Entered, current);
    }

    /// <summary>Makes the next state the current one when the transition is over.</summary>
    void FinishBlend()
    {
        (current, next) = (next, current);
        var left = next;
        int here = run, index = left.Index;
        left.Index = -1;
        CallEventsLeftOut(left);
        if (run == here) Tell(Moment.Exited, left, index);
    }

    void CallEvents(PlayedState state)
    {
        if (state.MainClip is not { Events.Length: > 0 } clip || state.Time == state.Before) return;

        int here = run, count = clip.Events.Length;
        bool forward = state.Time > state.Before;
        double from = state.Plan.Loops ? state.Before - Math.Floor(state.Before) : state.Before;
        int first = 0;
        while (first < count && PlaceOf(clip.Events[first], clip) <= from) first++;

        for (int i = 0; i < count && run == here; i++)
        {
            var next = clip.Events[forward ? (first + i) % count : (first - 1 - i + 2 * count) % count];
            double at = PlaceOf(next, clip);
            double times = forward
                ? Math.Floor(state.Time - at) - Math.Floor(state.Before - at)
                : Math.Ceiling(state.Before - at) - Math.Ceiling(state.Time - at);
            for (; times > 0 && run == here; times--) ClipCall.Send(animator, next);
        }
    }

    /// <summary>Calls the remaining events of a clip that was cut short, if it was about to end or somebody waits for them.</summary>
    void CallEventsLeftOut(PlayedState state)
    {
        if (state.Plan.Loops || state.MainClip is not { Events.Length: > 0 } clip) return;

        int here = run;
        foreach (var missed in clip.Events)
            if (PlaceOf(missed, clip) > state.Time && (state.EndsByItself || plan.Controller.certainEvents.Contains(missed.Name)) && run == here)
                ClipCall.Send(animator, missed);
    }

    static double PlaceOf(ClipEvent what, AnimationClip clip) => Math.Clamp(what.Time / clip.Seconds, almostZero, almostOne);

    enum Moment { Entered, Updated, Exited, Disabled }

    void Tell(Moment moment, PlayedState state) => Tell(moment, state, state.Index);

    void Tell(Moment moment, PlayedState state, int index)
    {
        int here = run;
        foreach (int behaviour in plan.States[index].Behaviours)
            if (run == here) Tell(behaviours[behaviour], moment, state);
    }

    void Tell(StateBehaviour behaviour, Moment moment, PlayedState state)
    {
        try
        {
            switch (moment)
            {
                case Moment.Entered: behaviour.OnEntered(animator, state.Info); break;
                case Moment.Updated: behaviour.OnUpdated(animator, state.Info); break;
                case Moment.Exited: behaviour.OnExited(animator, state.Info); break;
                default: behaviour.OnDisabled(animator); break;
            }
        }
        catch (Exception e)
        {
            Log.Failure(e, animator);
        }
    }
}
