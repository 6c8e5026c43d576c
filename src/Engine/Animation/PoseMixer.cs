/*
 * Follow mixes only the root and leaves this mixer in the pose's Due, from where Pose.Settle calls
 * Mix for all nodes once more of them are read. That later pass uses the machine and the fade as
 * they are at that moment. Mix needs the state beneath first, then lays the other states over it.
 */
namespace Engine;

/// <summary>Mixes the clips of an animator's states into its pose.</summary>
sealed class PoseMixer
{
    /// <summary>Buffers shared by all animators of a game, because only one is updated at a time.</summary>
    static readonly PerGame<PoseBuffer[]> desk = new(() => []);

    readonly Pose pose;
    readonly PoseBuffer seenBefore;
    StateMachine machine = null!;
    float fade, fadeSeconds, passed;

    public PoseMixer(Pose pose)
    {
        this.pose = pose;
        seenBefore = new PoseBuffer(pose.Model.Nodes.Length);
    }

    /// <summary>The pose follows the states. Only its root is mixed at once; the rest waits until somebody asks for it.</summary>
    public void Follow(StateMachine machine, float delta)
    {
        this.machine = machine;
        // Subtracts the previous step's delta, so the step of a cut still shows the full fade:
        // 0.12 s at 0.02 s a step gives 1, then 0.83.
        fade -= passed;
        passed = delta;
        bool wasSeen = pose.Due is null;
        // Cleared before pose.Local is read, which would otherwise settle the pose and mix all
        // nodes from the new states.
        pose.Due = null;
        if (machine.CutSeconds > 0)
        {
            // A pose still due has outdated nodes below the root, so there is nothing to fade
            // from.
            if (wasSeen) seenBefore.CopyFrom(pose.Local);
            fade = fadeSeconds = wasSeen ? machine.CutSeconds : 0;
            machine.CutSeconds = 0;
        }
        Mix(1);
        pose.Due = this;
    }

    /// <summary>Mixes the first nodes, or all.</summary>
    public void Mix(int nodes)
    {
        var (model, mixed) = (pose.Model, pose.Local);
        if (desk.Value.Length == 0 || desk.Value[0].Moves.Length < model.Nodes.Length) desk.Value = [new(model.Nodes.Length), new(model.Nodes.Length), new(model.Nodes.Length)];

        var (other, spare, under) = (desk.Value[0], desk.Value[1], desk.Value[2]);
        if (machine.Beneath is { } beneath) Mix(beneath, under, spare, nodes);
        Lay(machine.Current, mixed);
        if (machine.Next is { } next)
        {
            Lay(next, other);
            mixed.Toward(other, machine.Share, model.MovedNodes, nodes);
        }
        if (fade > 0) mixed.Toward(seenBefore, Numbers.Soft(fade / fadeSeconds), model.MovedNodes, nodes);
        pose.Unfold(nodes);

        void Lay(PlayedState state, PoseBuffer into)
        {
            Mix(state, into, spare, nodes);
            // A partial state leaves its NodesBeneath wholly to the state beneath.
            if (machine.Beneath is { } beneath && beneath.Index == state.Plan.Beneath)
                into.Toward(under, state.Plan.IsPartial ? 1 : beneath.Plan.Steps(beneath.Weights), state.Plan.NodesBeneath, nodes);
        }
    }

    void Mix(PlayedState state, PoseBuffer into, PoseBuffer spare, int nodes)
    {
        var model = pose.Model;
        float sum = 0;
        for (int i = 0; i < state.Plan.Clips.Length; i++)
        {
            float weight = state.Weights[i];
            if (weight < 0.001f || state.Plan.Clips[i].Clip is not { } clip) continue;

            sum += weight;
            // Keeps a running average: weights 0.5, 0.3 and 0.2 blend with shares 0.3/0.8 and
            // 0.2/1, which leaves the first clip 0.5.
            if (sum == weight) into.Take(clip, state.SecondsInto(clip), model.Rest, nodes);
            else
            {
                spare.Take(clip, state.SecondsInto(clip), model.Rest, nodes);
                into.Toward(spare, weight / sum, model.MovedNodes, nodes);
            }
        }
        if (sum == 0) into.CopyFrom(model.Rest, nodes);
    }
}
