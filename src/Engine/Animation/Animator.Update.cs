using System.Numerics;

namespace Engine;

public sealed partial class Animator
{
    readonly List<Attachment> attachments = [];
    readonly LimbReach?[] reaches = new LimbReach?[4];
    readonly Gaze gaze = new();
    readonly Fatigue fatigue = new();
    readonly Sway sway = new();

    StateMachine? machine;
    PoseMixer? mixer;
    Footing? footing;
    Face? face;
    Pose? pose;
    (AnimatorController? Controller, ModelFile? Model) madeFor;
    float nothing;
    bool wasOn;

    /// <summary>The frame in which the character last appeared.</summary>
    long cameIn = -2;

    /// <summary>The positions of the model's nodes. Null without a model.</summary>
    public Pose? Pose => Machine is null && pose is null ? null : pose;

    /// <summary>The movement of the character by its clips in this update, in world space.</summary>
    public Vector3 DeltaPosition { get; private set; }

    /// <summary>Created again, from its first state, whenever the controller or the model has changed.</summary>
    internal StateMachine? Machine
    {
        get
        {
            if (madeFor != (controller, model)) Make();
            return machine;
        }
    }

    protected internal override void OnCreated() => _ = Machine;

    protected internal override void OnEnabled()
    {
        if (Inbetweens.IsJustComing(Object)) cameIn = Time.Frame;
        else pose?.Keep(); // it was seen like this until now
        if (wasOn && !keepsState && Machine is { } same) same.Restart();
        wasOn = true;
        ShowAtOnce();
    }

    protected internal override void OnDisabled() => machine?.Stop();

    internal void Attach(Attachment thing)
    {
        if (!attachments.Contains(thing)) attachments.Add(thing);
        _ = Machine;
        if (pose is not null) thing.Follow(this, pose);
    }

    internal void Detach(Attachment thing) => attachments.Remove(thing);

    /// <summary>Updates the states, calls clip events, and applies curves, pose and movement.</summary>
    internal void Advance()
    {
        float delta = Time.DeltaOf(Object);
        if (!IsOn || delta == 0 || Machine is not { } now) return;

        pose?.Keep();
        var toWorld = Object.ToWorld;
        float scale = new Vector3(toWorld.M31, toWorld.M32, toWorld.M33).Length();
        now.Step(delta * speed, scale > 0 ? scale : 1);
        if (!IsOn || now != machine) return;

        SetDriven(now);
        if (now.CutSeconds > 0) footing?.Undo();
        if (Time.Frame <= cameIn + 1) now.CutSeconds = 0; // nobody has seen it in its first state
        mixer?.Follow(now, MathF.Abs(delta * speed));
        DeltaPosition = Vector3.TransformNormal(Vector3.UnitZ * (Carried(now.Current) * (1 - now.Share) + (now.Next is { } next ? Carried(next) * now.Share : 0)), toWorld);
        if (Moved.IsHeard) Moved.RaiseGuarded(this);
        else if (movesByClips) Object.Position += DeltaPosition;
        if (keepsFooting && pose is not null) (footing ??= new(pose)).Step(Object, (now.Next ?? now.Current).Plan.Stands, delta);
        FollowAttachments();
    }

    /// <summary>
    /// Moves hands and feet to their goals. Called after all characters have moved, because a goal may belong to another character.
    /// </summary>
    internal void Reach()
    {
        float delta = Time.DeltaOf(Object);
        if (!IsOn || delta == 0 || pose is null) return;

        bool isReaching = machine is { } now && sway.Step(pose, Object, (now.Next ?? now.Current).Plan.IsCarried, delta);
        if (isReaching) pose.Unfold();
        foreach (var reach in reaches) reach?.Goal.Clear();
        Reaching.RaiseGuarded(this);
        for (int i = 0; i < reaches.Length; i++)
        {
            if (reaches[i] is not { IsIdle: false } reach || pose.Model.Limbs[i] is not { } limb) continue;
            reach.Step(pose, limb, Object, delta);
            isReaching = true;
        }
        if (LooksAt is not null || !gaze.IsIdle)
        {
            gaze.Step(pose, LooksAt, Object, delta);
            isReaching = true;
        }
        if (Weariness > 0 || !fatigue.IsIdle)
        {
            fatigue.Step(pose, Weariness, delta);
            isReaching = true;
        }
        if (IsSpeaking || mood != Mood.Own)
        {
            (face ??= new(pose.Model)).Step(pose, mood, IsSpeaking, delta);
            isReaching = true;
        }
        if (!isReaching) return;

        pose.Unfold();
        FollowAttachments();
    }

    void Make()
    {
        madeFor = (controller, model);
        machine?.Stop();
        machine = controller is { states.Count: > 0 } ? new StateMachine(this, ControllerPlan.For(controller, model)) : null;
        pose = model is null ? null : new Pose(model);
        mixer = pose is null ? null : new PoseMixer(pose);
        footing = null;
        face = null;
        ShowAtOnce();
    }

    /// <summary>Applies the first state at once, so that the pose is right even if the animator is disabled immediately.</summary>
    void ShowAtOnce()
    {
        if (machine is null || mixer is null) return;
        mixer.Follow(machine, 0);
        pose!.Settle(); // what it plays next begins with that
        FollowAttachments();
    }

    void FollowAttachments()
    {
        if (pose is null) return;
        for (int i = 0; i < attachments.Count; i++) attachments[i].Follow(this, pose);
    }

    static float Carried(PlayedState state)
    {
        float metres = 0;
        for (int i = 0; i < state.Plan.Clips.Length; i++)
            if (state.Plan.Clips[i].Clip is { } clip) metres += state.Weights[i] * clip.Metres;
        return metres * (float)(state.Time - state.Before);
    }

    void SetDriven(StateMachine now)
    {
        foreach (int parameter in now.Plan.Driven)
        {
            int id = now.Plan.Parameters[parameter].Id;
            float value = Curve(now.Current, id) * (1 - now.Share);
            if (now.Next is { } next) value += Curve(next, id) * now.Share;
            now.Values[parameter] = value;
        }

        static float Curve(PlayedState state, int id)
        {
            float value = 0;
            for (int i = 0; i < state.Plan.Clips.Length; i++)
            {
                if (state.Weights[i] == 0 || state.Plan.Clips[i].Clip is not { } clip) continue;
                foreach (var curve in clip.Curves)
                    if (curve.Id == id) value += state.Weights[i] * curve.At(state.SecondsInto(clip));
            }
            return value;
        }
    }
}
