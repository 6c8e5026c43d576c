namespace Modeller.Creatures;

/// <summary>A finished clip: the turns and offsets of all joints in every frame, as the model file holds them.</summary>
sealed record BakedClip(string Name, float Seconds, bool Loop, Quaternion[][] Turns, Vector3[][] Offsets)
{
    public const int FramesPerSecond = 30;

    public int Frames => Turns.Length;
    /// <summary>How far the creature travels, or how many degrees it turns left, in one lap without sliding feet.</summary>
    public float Metres { get; init; }
    public float Degrees { get; init; }
    public IReadOnlyList<ClipEvent> Events { get; init; } = [];
    public IReadOnlyDictionary<string, List<(float Time, float Value)>> Curves { get; init; } = new Dictionary<string, List<(float, float)>>();

    /// <summary>The same clip to the other side.</summary>
    public BakedClip Mirrored(Skeleton skeleton, string name)
    {
        T[] Swap<T>(T[] frame, Func<T, T> turn) => [.. Enumerable.Range(0, skeleton.Count).Select(joint => turn(frame[skeleton[joint].Mirror]))];
        return this with
        {
            Name = name,
            Degrees = -Degrees,
            Turns = [.. Turns.Select(frame => Swap(frame, q => new(q.X, -q.Y, -q.Z, q.W)))],
            Offsets = [.. Offsets.Select(frame => Swap(frame, o => o * new Vector3(-1, 1, 1)))],
            Events = [.. Events.Select(call => call.Name.StartsWith("Spawn") ? call with { Value = call.Value ^ 1 } : call)],
        };
    }

    public void Sample(float seconds, Pose pose)
    {
        float share = Loop ? seconds / Seconds - MathF.Floor(seconds / Seconds) : Math.Clamp(seconds / Seconds, 0, 1), frame = share * (Frames - 1);
        int before = Math.Min((int)frame, Frames - 2);
        for (int joint = 0; joint < pose.Turns.Length; joint++)
        {
            pose.Turns[joint] = Quaternion.Slerp(Turns[before][joint], Turns[before + 1][joint], frame - before);
            pose.Offsets[joint] = Vector3.Lerp(Offsets[before][joint], Offsets[before + 1][joint], frame - before);
        }
        pose.Update();
    }
}
