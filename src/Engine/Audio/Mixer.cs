namespace Engine;

/// <summary>The volumes of the mixer groups in decibels, by the names that they offer, and the muted groups.</summary>
public static class Mixer
{
    public const float Silence = -80;

    /// <summary>Nobody steps back for shorter sounds, which are over before that.</summary>
    const float secondsOfClick = 0.15f;

    /// <summary>Seconds in which others step back for a sound, and in which they return.</summary>
    const float secondsBack = 0.06f, secondsToReturn = 0.5f;

    static readonly PerGame<Dictionary<string, float>> volumes = new(() => []);

    /// <summary>The names of groups: whoever was kept when the game started over still knows the group of before.</summary>
    static readonly PerGame<HashSet<string>> muted = new(() => []);
    static readonly PerGame<MixerGroup?> rest = new(() => null);
    static readonly PerGame<List<MixerGroup>> groups = new(() => []);

    /// <summary>Returns 0 for an unknown name, which changes nothing.</summary>
    public static float Volume(string key) => volumes.Value.GetValueOrDefault(key);

    public static void SetVolume(string key, float decibels) => volumes.Value[key] = decibels;

    /// <summary>Mutes all current and future sounds of the group, and keeps its volume.</summary>
    public static void Mute(MixerGroup group, bool mute)
    {
        if (mute) muted.Value.Add(group.AssetName);
        else muted.Value.Remove(group.AssetName);
    }

    internal static void Introduce(MixerGroup group)
    {
        groups.Value.Add(group);
        if (group.takesTheRest) rest.Value = group;
        if (group.volumeKey != "") volumes.Value.TryAdd(group.volumeKey, group.volume);
    }

    /// <summary>Lets groups step back for what is heard now.</summary>
    internal static void MakeRoom(List<Voice> voices)
    {
        foreach (var group in groups.Value)
        {
            group.Hushed = 0;
            if (group.hushes.Length == 0) continue;

            float loudest = 0;
            foreach (var voice in voices)
                if (voice.Source.output?.AssetName == group.AssetName && voice is { HasEnded: false, IsHeld: false } && voice.Clip.Length > secondsOfClick)
                    loudest = MathF.Max(loudest, voice.Volume);
            group.Presence = Numbers.Toward(group.Presence, loudest, Time.RealDelta / (loudest > group.Presence ? secondsBack : secondsToReturn));
        }
        foreach (var group in groups.Value)
            foreach (var other in group.hushes) other.Hushed = MathF.Max(other.Hushed, group.Presence * group.hushedBy);
    }

    /// <summary>The factor for the volume of a group, including all groups around it.</summary>
    internal static float Gain(MixerGroup? group)
    {
        float decibels = 0;
        for (var around = group ?? rest.Value; around is not null; around = around.parent)
        {
            if (muted.Value.Contains(around.AssetName)) return 0;
            float own = around.volumeKey == "" ? around.volume : Volume(around.volumeKey);
            if (own <= Silence) return 0;
            decibels += own - around.Hushed;
        }
        return MathF.Pow(10, decibels / 20);
    }
}
