namespace Modeller.Creatures;

/// <summary>What a clip tells the game while it plays. Written events and curves come first; steps add their own.</summary>
static class ClipSignals
{
    /// <summary>Feet that come down within so many seconds are heard as one step.</summary>
    const float oneStep = 0.12f;

    public static List<ClipEvent> Events(ClipDescription clip, Rig rig, float seconds)
    {
        var events = clip.Events.ToList();
        if (!rig.IsHuman) events.AddRange(Steps(clip, rig).Select(step => new ClipEvent(step.Time, clip.Name == "Run" ? "SpawnFeetParticles" : "SpawnWalkParticles", step.Limb)));
        return [.. events.Select(call => call with { Time = call.Time * seconds }).OrderBy(call => call.Time)];
    }

    public static Dictionary<string, List<(float Time, float Value)>> Curves(ClipDescription clip, Rig rig, float seconds)
    {
        var curves = new Dictionary<string, List<(float Time, float Value)>>(clip.Curves);
        if (clip.Gait != null) curves["footsteps"] = Footsteps([.. Steps(clip, rig).Select(step => step.Time)], oneStep / seconds);
        return curves.ToDictionary(curve => curve.Key, curve => curve.Value.Select(key => (key.Time * seconds, key.Value)).ToList());
    }

    static IEnumerable<(float Time, int Limb)> Steps(ClipDescription clip, Rig rig) =>
        clip.Gait == null ? [] : Enumerable.Range(0, rig.IsFourLegged ? 4 : 2).Select(limb => (clip.Gait.Touches(limb), limb)).OrderBy(step => step.Item1);

    // Crosses zero whenever a foot comes down. At a gallop they come down in pairs.
    static List<(float Time, float Value)> Footsteps(List<float> times, float together)
    {
        times = [.. times.Where((time, i) => time - (i == 0 ? times[^1] - 1 : times[i - 1]) > together)];
        var keys = new List<(float, float)>();
        for (int i = 0; i < times.Count; i++)
        {
            float next = i + 1 < times.Count ? times[i + 1] : times[0] + 1;
            keys.Add((times[i], 0));
            float between = (times[i] + next) / 2;
            keys.Add((between > 1 ? between - 1 : between, i % 2 == 0 ? 1 : -1));
        }
        return [.. keys.OrderBy(key => key.Item1)];
    }
}
