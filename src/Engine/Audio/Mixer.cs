namespace Engine;

/// <summary>The volumes of the mixer groups, by the names under which they are offered, in decibels.</summary>
public static class Mixer
{
    public const float Silence = -80;

    static readonly PerGame<Dictionary<string, float>> volumes = new(() => []);

    /// <summary>Of an unknown name, 0: as loud as recorded.</summary>
    public static float Volume(string key) => volumes.Value.GetValueOrDefault(key);

    public static void SetVolume(string key, float decibels) => volumes.Value[key] = decibels;

    internal static void Introduce(MixerGroup group)
    {
        if (group.volumeKey != "") volumes.Value.TryAdd(group.volumeKey, group.volume);
    }

    /// <summary>What a group and all around it do to a sound, as a factor.</summary>
    internal static float Gain(MixerGroup? group)
    {
        float decibels = 0;
        for (var around = group; around is not null; around = around.parent)
        {
            float own = around.volumeKey == "" ? around.volume : Volume(around.volumeKey);
            if (own <= Silence) return 0;
            decibels += own;
        }
        return MathF.Pow(10, decibels / 20);
    }
}
