using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

/// <summary>Records what a player hears: all sounds mixed into a .wav file, and a list of them in a .txt file.</summary>
sealed unsafe class MixRecorder(string file) : ISpeakers
{
    const int rate = 44100, perFrame = rate / 60, header = 44;

    sealed class Heard
    {
        public required short* Samples;
        public required int Count;
        public required float Begun;
        public required string From;
        public double At;
        public float Volume, Loudest;
    }

    readonly Dictionary<string, Wave> waves = [];
    readonly Dictionary<Voice, Heard> heard = [];
    readonly BinaryWriter wav = Begin(file);
    readonly float[] mix = new float[perFrame * 2];
    int frames;

    public void Play(IReadOnlyList<Voice> voices)
    {
        Array.Clear(mix);
        foreach (var voice in voices)
        {
            if (!heard.TryGetValue(voice, out var one)) heard[voice] = one = Begin(voice);
            one.Loudest = MathF.Max(one.Loudest, voice.Volume);
            if (!voice.IsHeld) Add(voice, one);
        }
        foreach (float sample in mix) wav.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        frames++;
    }

    /// <summary>Ends the recording.</summary>
    public void Save()
    {
        WriteHeader(wav, (int)wav.BaseStream.Length - header);
        wav.Dispose();
        File.WriteAllLines(Path.ChangeExtension(file, ".txt"), heard.Select(pair =>
            $"{pair.Value.Begun,7:0.00}  {pair.Key.Clip.Name,-34} {pair.Value.Loudest:0.00}  {pair.Value.From}"));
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
            Samples = (short*)wave.Data, Count = (int)wave.SampleCount, Begun = frames / 60f, From = place, At = voice.At * rate,
            Volume = voice.Volume
        };
    }

    void Add(Voice voice, Heard one)
    {
        float before = one.Volume, to = voice.HasEnded ? 0 : voice.Volume, left = 1 - MathF.Max(0, voice.Side) * 0.8f,
            right = 1 + MathF.Min(0, voice.Side) * 0.8f;
        one.Volume = to;
        for (int i = 0; i < perFrame; i++, one.At += voice.Pitch)
        {
            if (one.At >= one.Count && !voice.Loops) return;

            int at = (int)(one.At % one.Count) * 2;
            float volume = float.Lerp(before, to, i / (float)perFrame) / short.MaxValue;
            mix[i * 2] += one.Samples[at] * volume * left;
            mix[i * 2 + 1] += one.Samples[at + 1] * volume * right;
        }
    }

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
