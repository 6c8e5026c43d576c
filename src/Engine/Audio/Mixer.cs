namespace Engine;

/// <summary>The volumes of the mixer groups in decibels, by the names that they offer, and the muted groups.</summary>
public static class Mixer
{
    public const float Silence = -80;

    static readonly PerGame<Dictionary<string, float>> volumes = new(() => []);
    static readonly PerGame<HashSet<MixerGroup>> muted = new(() => []);
    static readonly PerGame<MixerGroup?> rest = new(() => null);

    /// <summary>Returns 0 for an unknown name, which changes nothing.</summary>
    public static float Volume(string key) => volumes.Value.GetValueOrDefault(key);

    public static void SetVolume(string key, float decibels) => volumes.Value[key] = decibels;

    /// <summary>Mutes all current and future sounds of the group, and keeps its volume.</summary>
    public static void Mute(MixerGroup group, bool mute)
    {
        if (mute) muted.Value.Add(group);
        else muted.Value.Remove(group);
    }

    internal static void Introduce(MixerGroup group)
    {
        if (group.takesTheRest) rest.Value = group;
        if (group.volumeKey != "") volumes.Value.TryAdd(group.volumeKey, group.volume);
    }

    /// <summary>The factor for the volume of a group, including all groups around it.</summary>
    internal static float Gain(MixerGroup? group)
    {
        float decibels = 0;
        for (var around = group ?? rest.Value; around is not null; around = around.parent)
        {
            if (muted.Value.Contains(around)) return 0;
            float own = around.volumeKey == "" ? around.volume : Volume(around.volumeKey);
            if (own <= Silence) return 0;
            decibels += own;
        }
        return MathF.Pow(10, decibels / 20);
    }
}
