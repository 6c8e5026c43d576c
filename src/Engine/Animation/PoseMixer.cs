namespace Engine;

/// <summary>Mixes the clips of an animator's states into its pose.</summary>
sealed class PoseMixer
{
    /// <summary>Buffers shared by all animators of a game, because only one is updated at a time.</summary>
    static readonly PerGame<PoseBuffer[]> desk = new(() => []);

    readonly Pose pose;
    readonly PoseBuffer seenBefore;
    float fade, fadeSeconds;

    public PoseMixer(Pose pose)
    {
        this.pose = pose;
        seenBefore = new PoseBuffer(pose.Model.Nodes.Length);
    }

    public void Mix(StateMachine machine, float delta)
    {
        var model = pose.Model;
        if (machine.CutSeconds > 0)
        {
            seenBefore.CopyFrom(pose.Local);
            fade = fadeSeconds = machine.CutSeconds;
            machine.CutSeconds = 0;
        }
        if (desk.Value.Length == 0 || desk.Value[0].Moves.Length < model.Nodes.Length) desk.Value = [new(model.Nodes.Length), new(model.Nodes.Length), new(model.Nodes.Length)];

        var (other, spare, under) = (desk.Value[0], desk.Value[1], desk.Value[2]);
        if (machine.Beneath is { } beneath) Mix(beneath, under, spare);
        Lay(machine.Current, pose.Local);
        if (machine.Next is { } next)
        {
            Lay(next, other);
            pose.Local.Toward(other, machine.Share, model.MovedNodes);
        }
        if (fade > 0)
        {
            pose.Local.Toward(seenBefore, Numbers.Soft(fade / fadeSeconds), model.MovedNodes);
            fade -= delta;
        }
        pose.Unfold();

        void Lay(PlayedState state, PoseBuffer into)
        {
            Mix(state, into, spare);
            if (machine.Beneath is { } beneath && beneath.Index == state.Plan.Beneath)
                into.Toward(under, state.Plan.IsPartial ? 1 : beneath.Plan.Steps(beneath.Weights), state.Plan.NodesBeneath);
        }
    }

    void Mix(PlayedState state, PoseBuffer into, PoseBuffer spare)
    {
        var model = pose.Model;
        float sum = 0;
        for (int i = 0; i < state.Plan.Clips.Length; i++)
        {
            float weight = state.Weights[i];
            if (weight < 0.001f || state.Plan.Clips[i].Clip is not { } clip) continue;

            sum += weight;
            if (sum == weight) into.Take(clip, state.SecondsInto(clip), model.Rest);
            else
            {
                spare.Take(clip, state.SecondsInto(clip), model.Rest);
                into.Toward(spare, weight / sum, model.MovedNodes);
            }
        }
        if (sum == 0) into.CopyFrom(model.Rest);
    }
}
