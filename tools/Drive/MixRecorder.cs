using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

/// <summary>
/// Records what a player hears: all sounds mixed into a .wav file, and a list of them in a .txt file. It tells of each sound when it began,
/// its highest volume, and by how many decibels it stood out from all the others.
/// </summary>
sealed unsafe class MixRecorder(string file) : ISpeakers
{
    const int rate = 44100, perFrame = rate / 60, header = 44;

    /// <summary>The share of a power that is new in each frame. Ears take about a tenth of a second together.</summary>
    const float freshness = 0.15f;

    sealed class Heard
    {
        public required short* Samples;
        public required int Count;
        public required float Begun;
        public required string From;
        public double At;
        public float Volume, Loudest, Power, Clearest;
    }

    readonly Dictionary<string, Wave> waves = [];
    readonly Dictionary<Voice, Heard> heard = [];
    readonly BinaryWriter wav = Begin(file);
    readonly float[] mix = new float[perFrame * 2];
    readonly Loudness loudness = new();
    int frames;

    public void Play(IReadOnlyList<Voice> voices)
    {
        Array.Clear(mix);
        foreach (var voice in voices)
        {
            if (!heard.TryGetValue(voice, out var one))
            {
                if (voice.HasEnded) continue;
                heard[voice] = one = Begin(voice);
            }
            one.Loudest = MathF.Max(one.Loudest, voice.Volume);
            float power = voice.IsHeld ? 0 : Add(voice, one);
            one.Power = voice.HasEnded ? 0 : float.Lerp(one.Power, power, freshness);
        }
        float all = heard.Values.Sum(static one => one.Power);
        foreach (var one in heard.Values) one.Clearest = MathF.Max(one.Clearest, one.Power / MathF.Max(all - one.Power, 1e-9f));
        loudness.Finish(mix);
        foreach (float sample in mix) wav.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        frames++;
    }

    /// <summary>Ends the recording.</summary>
    public void Save()
    {
        WriteHeader(wav, (int)wav.BaseStream.Length - header);
        wav.Dispose();
        File.WriteAllLines(Path.ChangeExtension(file, ".txt"), heard.Select(static pair => (pair.Key.Clip.Name, One: pair.Value)).Select(static sound =>
            $"{sound.One.Begun,7:0.00}  {sound.Name,-34} {sound.One.Loudest:0.00} {Decibels(sound.One.Clearest),4:0} dB  {sound.One.From}"));
        foreach (var wave in waves.Values) Raylib.UnloadWave(wave);
    }

    Heard Begin(Voice voice)
    {
        if (!waves.TryGetValue(voice.Clip.File, out var wave))
        {
            wave = Raylib.LoadWave(voice.Clip.File);
            Raylib.WaveFormat(ref wave, rate, 16, 2);
            waves[voice.Clip.File] = wave;
        }
        var from = voice.Source.Object;
        string place = voice.Source.spatialBlend > 0 ? $"{from.Name} at {from.Position:0}" : from.Name;
        return new()
        {
            Samples = (short*)wave.Data, Count = (int)wave.SampleCount, Begun = frames / 60f, From = place, At = voice.At > 1 ? voice.At * rate : 0,
            Volume = voice.Volume
        };
    }

    /// <summary>Adds the next part of a sound, and returns its power.</summary>
    float Add(Voice voice, Heard one)
    {
        float before = one.Volume, to = voice.HasEnded ? 0 : voice.Volume, power = 0;
        var (left, right) = (Share(-voice.Side), Share(voice.Side));
        one.Volume = to;
        for (int i = 0; i < perFrame; i++, one.At += voice.Pitch)
        {
            if (one.At >= one.Count && !voice.Loops) break;

            int at = (int)(one.At % one.Count) * 2;
            float volume = float.Lerp(before, to, i / (float)perFrame) / short.MaxValue;
            float l = one.Samples[at] * volume * left, r = one.Samples[at + 1] * volume * right;
            mix[i * 2] += l;
            mix[i * 2 + 1] += r;
            power += l * l + r * r;
        }
        return power / perFrame;
    }

    /// <summary>How loud a sound is on one side, as the speakers place it.</summary>
    static float Share(float towards)
    {
        float pan = 0.5f + towards * 0.4f;
        return 0.5f * pan * (3 - pan * pan);
    }

    static float Decibels(float power) => MathF.Max(-99, 10 * MathF.Log10(power));

    static BinaryWriter Begin(string file)
    {
        var wav = new BinaryWriter(File.Create(file));
        WriteHeader(wav, 0);
        return wav;
    }

    static void WriteHeader(BinaryWriter wav, int bytes)
    {
        wav.Seek(0, SeekOrigin.Begin);
        wav.Write("RIFF"u8);
        wav.Write(header - 8 + bytes);
        wav.Write("WAVEfmt "u8);
        foreach (int number in (ReadOnlySpan<int>)[16, 1 | 2 << 16, rate, rate * 4, 4 | 16 << 16]) wav.Write(number);
        wav.Write("data"u8);
        wav.Write(bytes);
    }
}
