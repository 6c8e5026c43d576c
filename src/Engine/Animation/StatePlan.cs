using System.Numerics;

namespace Engine;

/// <summary>A clip of a state, and its position in the blend.</summary>
readonly record struct PlayedClip(AnimationClip? Clip, Vector2 Place);

/// <summary>A state, prepared for one model.</summary>
sealed class StatePlan
{
    /// <summary>The length, in seconds, of a state whose clip is missing in the model.</summary>
    const float unknownLength = 1;

    /// <summary>The most by which a walking clip is sped up or slowed down to match the actual speed.</summary>
    const float fastest = 2.2f;

    readonly AnimatorState state;
    readonly int speedFactor = -1;
    readonly int[] mixedBy;

    public string Name { get; }
    public PlayedClip[] Clips { get; }
    public WayPlan[] Next { get; set; } = [];

    /// <summary>The places in the controller's list of the behaviours that are informed about it.</summary>
    public int[] Behaviours { get; set; } = [];

    /// <summary>The index of the state that it is a part of, or its own index.</summary>
    public int Whole { get; set; }

    /// <summary>The index of the state that continues below it, or -1, and the nodes that follow that state.</summary>
    public int Beneath { get; set; } = -1;
    public int[] NodesBeneath { get; } = [];
    public bool IsPartial => state.part is not null;

    /// <summary>True if the character stands on its feet in this state.</summary>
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
            Clips = [.. blend.clips.Select(place => (Clip: model?.Clip(place.clip), Place: place)).Where(found => found.Clip is not null)
                .Select(found => new PlayedClip(found.Clip, PlaceOf(found.Clip!, found.Place)))];
            if (Clips.Length == 0) Clips = [new(null, default)];
        }
        Loops = Clips[0].Clip?.Loops ?? false;
        if (state.over is not null && model is not null) NodesBeneath = state.part is { } part ? [.. model.MovedNodes.Except(model.Below(model.FirstJoint(part)))] : model.LegNodes;

        // Walking clips are placed by the speed of their own steps.
        Vector2 PlaceOf(AnimationClip clip, ClipPlace place)
        {
            float pace = state.blend!.matchesSteps && clip.Metres > 0 ? clip.Metres / clip.Seconds : place.y;
            return new(place.x, pace);
        }
    }

    /// <summary>Calculates the weight of each clip from the parameters. The weights add up to 1.</summary>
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
            // A clip's weight decreases the nearer the requested position is to another clip.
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

    /// <summary>The share of steps in the blend: 0 stands, 1 walks.</summary>
    public float Steps(float[] weights)
    {
        float steps = 0;
        for (int i = 0; i < Clips.Length; i++)
            if (Clips[i].Clip is { Metres: > 0 }) steps += weights[i];
        return steps;
    }

    /// <summary>The length of the blended clips in seconds, and their speed, which is negative when they run backwards.</summary>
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
        if (state.blend!.matchesSteps) last = MathF.Abs(last) / scale; // clips for walking are also used backwards
        return new(mixedBy.Length == 2 ? values[mixedBy[0]] : 0, last);
    }
}
