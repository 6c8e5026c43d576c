using System.Numerics;

namespace Engine;

/// <summary>A clip of a state, and where it stands among the others that it is mixed with.</summary>
readonly record struct PlayedClip(AnimationClip? Clip, Vector2 Place);

/// <summary>A state made ready for one model.</summary>
sealed class StatePlan
{
    /// <summary>Seconds of a state whose clip the model lacks.</summary>
    const float unknownLength = 1;

    /// <summary>Legs do not run slower or faster than this many times their own pace.</summary>
    const float fastest = 2.2f;

    readonly AnimatorState state;
    readonly int speedFactor = -1;
    readonly int[] mixedBy;

    public string Name { get; }
    public PlayedClip[] Clips { get; }
    public WayPlan[] Next { get; set; } = [];

    /// <summary>The state that it is a part of, or itself.</summary>
    public int Whole { get; set; }

    /// <summary>The state that goes on beneath it, or -1, and the nodes that follow that one.</summary>
    public int Beneath { get; set; } = -1;
    public int[] NodesBeneath { get; } = [];
    public bool IsPartial => state.part is not null;

    /// <summary>The character is on its feet in it.</summary>
    public bool Stands { get; set; }
    public bool IsCarried { get; set; }

    public bool Loops { get; }
    public bool BeginsAnywhere => state.scattered;

    public StatePlan(string name, AnimatorState state, ControllerPlan plan, ModelFile? model)
    {
        (Name, this.state) = (name, state);
        if (state.speedFactor is { } factor) speedFactor = plan.FindNumber(factor);
        if (state.blend is not { } blend)
        {
            Clips = [new(model?.Clip(state.clip), default)];
            mixedBy = [];
        }
        else
        {
            mixedBy = [.. blend.by.Select(plan.FindNumber).Where(place => place >= 0)];
            Clips = [.. blend.clips.Select(clip => (Clip: model?.Clip(clip.clip), clip)).Where(found => found.Clip is not null).Select(found => new PlayedClip(found.Clip, PlaceOf(found.Clip!, found.clip)))];
            if (Clips.Length == 0) Clips = [new(null, default)];
        }
        Loops = Clips[0].Clip?.Loops ?? false;
        if (state.over is not null && model is not null) NodesBeneath = state.part is { } part ? [.. model.MovedNodes.Except(model.Below(model.FirstJoint(part)))] : model.LegNodes;

        // Walking clips stand where their own steps carry the character.
        Vector2 PlaceOf(AnimationClip clip, ClipPlace place)
        {
            float pace = state.blend!.matchesSteps && clip.Metres > 0 ? clip.Metres / clip.Seconds : place.y;
            return new(place.x, pace);
        }
    }

    /// <summary>How much each clip counts by the parameters' values. The sum is 1.</summary>
    public void Weigh(float[] values, float scale, float[] weights)
    {
        if (Clips.Length == 1 || mixedBy.Length == 0)
        {
            Array.Clear(weights);
            weights[0] = 1;
            return;
        }

        var at = Wanted(values, scale);
        float sum = 0;
        for (int i = 0; i < Clips.Length; i++)
        {
            // A clip counts less the further the wanted place lies on the way to one of the others.
            float weight = 1;
            for (int j = 0; j < Clips.Length && weight > 0; j++)
            {
                var way = Clips[j].Place - Clips[i].Place;
                float length = way.LengthSquared();
                if (length > 1e-6f) weight = Math.Min(weight, 1 - Vector2.Dot(at - Clips[i].Place, way) / length);
            }
            sum += weights[i] = Math.Max(0, weight);
        }
        if (sum == 0) weights[0] = sum = 1;
        for (int i = 0; i < Clips.Length; i++) weights[i] /= sum;
    }

    /// <summary>How much of the mix are steps: 0 stands, 1 walks.</summary>
    public float Steps(float[] weights)
    {
        float steps = 0;
        for (int i = 0; i < Clips.Length; i++)
            if (Clips[i].Clip is { Metres: > 0 }) steps += weights[i];
        return steps;
    }

    /// <summary>Seconds of the mixed clips, and the speed at which they run: below 0 backwards.</summary>
    public (float Length, float Speed) Pace(float[] values, float scale, float[] weights)
    {
        float length = 0, steps = 0;
        for (int i = 0; i < Clips.Length; i++)
        {
            if (weights[i] == 0) continue;
            length += weights[i] * (Clips[i].Clip?.Seconds ?? unknownLength);
            if (Clips[i].Clip is { Metres: > 0 } clip) steps += weights[i] * clip.Metres / clip.Seconds;
        }

        float speed = state.speed * (speedFactor < 0 ? 1 : values[speedFactor]);
        if (state.blend is { matchesSteps: true } && steps > 0)
        {
            float wanted = values[mixedBy[^1]] / scale;
            if (MathF.Abs(wanted) > 0.01f) speed *= Math.Clamp(wanted / steps, -fastest, fastest);
        }
        return (length, speed);
    }

    Vector2 Wanted(float[] values, float scale)
    {
        float last = values[mixedBy[^1]];
        if (state.blend!.matchesSteps) last = MathF.Abs(last) / scale; // backwards are the same steps
        return new(mixedBy.Length == 2 ? values[mixedBy[0]] : 0, last);
    }
}
