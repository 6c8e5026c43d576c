/*
 * Keeps the sounds of the computer in step with the list of voices that Play is given. Each voice
 * that can be heard gets a Playing, made by Begin and adjusted by Follow on every call; when the
 * voice has ended, it moves to the leaving list, fades out and is released by End. Short sounds
 * are aliases that share the samples in loaded, so a loaded sound must outlive its aliases. Play
 * must run every frame, because streams are refilled and volumes moved only there. A voice must
 * still be listed once after it has ended, or its sound is not released.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays sounds on the computer. Short ones are kept in memory; long ones and loops are streamed.</summary>
sealed class DesktopSpeakers : ISpeakers, IDisposable
{
    /// <summary>
    /// In seconds; a clip of exactly this length is still kept in memory.
    /// </summary>
    const float longest = 10;

    /// <summary>The largest change of volume in one frame. A larger one would be heard as a click.</summary>
    const float softStep = 0.12f;

    const double secondsKept = 120;

    sealed class Playing
    {
        /// <summary>
        /// Only one of Sound and Stream is filled, depending on IsStream. Volume, Pitch and Side
        /// are what the library was told last, not what the voice wants.
        /// </summary>
        public Sound Sound;
        public Music Stream;
        public string File = "";
        public bool IsStream, IsHeld;
        public float Volume, Pitch = 1, Side;
    }

    readonly Dictionary<Voice, Playing> playing = [];
    readonly Dictionary<string, Sound> loaded = [];
    /// <summary>
    /// By file, the time when it last began; UnloadOld judges by it.
    /// </summary>
    readonly Dictionary<string, double> lastBegun = [];

    /// <summary>Stopped sounds that fade out within a few frames.</summary>
    readonly List<Playing> leaving = [];

    readonly SoundDevice device = new();

    /// <summary>True while nobody wants to hear the game.</summary>
    public static bool IsSilent { set => SoundDevice.IsSilent = value; }

    public void Play(IReadOnlyList<Voice> voices)
    {
        device.Follow();
        if (device.IsLost)
        {
            // Everything loaded belongs to the lost device, so it goes before a new one is opened.
            // Voices that still run then begin again below: streams near their position, short
            // sounds from the start.
            UnloadAll();
            device.Open();
        }
        if (!device.IsOn) return;

        foreach (var voice in voices)
        {
            if (!playing.TryGetValue(voice, out var one))
            {
                // A voice that is skipped is tested again on the next call, so a short sound
                // starts once its volume is above 0.
                if (voice.HasEnded || IsOutOfEarshot(voice)) continue;
                playing[voice] = one = Begin(voice);
            }
            if (voice.HasEnded)
            {
                leaving.Add(one);
                playing.Remove(voice);
            }
            else Follow(one, voice);
        }
        // Runs backwards, because RemoveAt shifts the later entries.
        for (int i = leaving.Count - 1; i >= 0; i--)
        {
            if (leaving[i].IsStream) Raylib.UpdateMusicStream(leaving[i].Stream);
            // Stays only while it sounds and is not yet at 0: from full volume that takes about
            // nine steps of 0.12. A held sound is already silent and ends at once.
            if (!leaving[i].IsHeld && IsHeard(leaving[i]) && SetVolume(leaving[i], 0) > 0) continue;
            End(leaving[i]);
            leaving.RemoveAt(i);
        }
    }

    /// <summary>True for short sounds that are too far away to be heard, such as most steps of a herd.</summary>
    static bool IsOutOfEarshot(Voice voice) => voice is { Volume: 0, Loops: false } && voice.Clip.Length <= longest;

    Playing Begin(Voice voice)
    {
        var one = new Playing { File = voice.Clip.File, IsStream = voice.Loops || voice.Clip.Length > longest, Volume = voice.Volume };
        if (one.IsStream)
        {
            one.Stream = Machine.Now.OpenMusic(voice.Clip.File);
            if (!Raylib.IsMusicValid(one.Stream))
            {
                TellUnreadable(voice.Clip.File);
                // An empty Playing still takes the voice's place in the list, so the file is not
                // opened and reported again in every frame.
                return new();
            }
            one.Stream.Looping = voice.Loops;
            Raylib.SetMusicVolume(one.Stream, one.Volume);
            Raylib.PlayMusicStream(one.Stream);
            // A voice that is already under way, as after a change of device, joins at its
            // position; up to one second it simply starts from the beginning.
            if (voice.At > 1) Raylib.SeekMusicStream(one.Stream, voice.At);
            return one;
        }

        if (!loaded.TryGetValue(one.File, out var sound))
        {
            UnloadOld();
            // A file that cannot be read is stored too, as an invalid sound, so it is not tried
            // again for each voice.
            loaded[one.File] = sound = Load(one.File);
        }
        lastBegun[one.File] = Time.RealSinceStart;
        if (!Raylib.IsSoundValid(sound)) return one;
        one.Sound = Raylib.LoadSoundAlias(sound);
        Raylib.SetSoundVolume(one.Sound, one.Volume);
        Raylib.PlaySound(one.Sound);
        return one;
    }

    /// <summary>Most of what is said is heard once, and all of it would take hundreds of megabytes.</summary>
    void UnloadOld()
    {
        foreach (var (file, begun) in lastBegun)
        {
            // A sound begun at 100 s can go from 220 s on, but only if no playing or fading alias
            // still uses its samples.
            if (Time.RealSinceStart - begun < secondsKept || playing.Values.Concat(leaving).Any(one => one.File == file)) continue;

            lastBegun.Remove(file);
            // After UnloadAll a time can remain here without a loaded sound.
            if (loaded.Remove(file, out var sound)) Raylib.UnloadSound(sound);
        }
    }

    static Sound Load(string file)
    {
        // The extension tells the library the format. An unreadable file comes as no bytes and
        // fails the next check.
        var wave = Raylib.LoadWaveFromMemory(Path.GetExtension(file), ContentBytes.Of(file));
        if (!Raylib.IsWaveValid(wave))
        {
            TellUnreadable(file);
            return default;
        }
        var sound = Raylib.LoadSoundFromWave(wave);
        Raylib.UnloadWave(wave);
        return sound;
    }

    static void TellUnreadable(string file) => Log.Error($"{file} is no sound that can be read. It is not heard");

    static void Follow(Playing one, Voice voice)
    {
        // Resumes before the stream is fed and the volume rises. Pausing comes only after the fade
        // has reached 0: from 0.3 the volume goes to 0.18, 0.06 and 0, and the third call pauses.
        if (one.IsHeld && !voice.IsHeld) Hold(one, false);
        if (one.IsStream && !one.IsHeld) Raylib.UpdateMusicStream(one.Stream);
        if (SetVolume(one, voice.IsHeld ? 0 : voice.Volume) == 0 && voice.IsHeld && !one.IsHeld) Hold(one, true);
        if (voice.Pitch != one.Pitch)
        {
            one.Pitch = voice.Pitch;
            if (one.IsStream) Raylib.SetMusicPitch(one.Stream, one.Pitch);
            else Raylib.SetSoundPitch(one.Sound, one.Pitch);
        }
        // Differences up to 0.02 are left alone. Side 1 becomes a pan of 0.1, and side -1 one of
        // 0.9.
        if (MathF.Abs(voice.Side - one.Side) > 0.02f)
        {
            one.Side = Numbers.Toward(one.Side, voice.Side, softStep);
            float pan = 0.5f - one.Side * 0.4f; // for the library 1 is left
            if (one.IsStream) Raylib.SetMusicPan(one.Stream, pan);
            else Raylib.SetSoundPan(one.Sound, pan);
        }
    }

    static bool IsHeard(Playing one) => one.IsStream ? Raylib.IsMusicStreamPlaying(one.Stream) : Raylib.IsSoundPlaying(one.Sound);

    /// <summary>Moves the volume one step towards a value, and returns it.</summary>
    static float SetVolume(Playing one, float volume)
    {
        if (volume == one.Volume) return volume;
        one.Volume = Numbers.Toward(one.Volume, volume, softStep);
        if (one.IsStream) Raylib.SetMusicVolume(one.Stream, one.Volume);
        else Raylib.SetSoundVolume(one.Sound, one.Volume);
        // Returns the volume reached, not the one wanted, so callers can tell by 0 that a fade is
        // complete.
        return one.Volume;
    }

    static void Hold(Playing one, bool isHeld)
    {
        one.IsHeld = isHeld;
        if (one.IsStream && isHeld) Raylib.PauseMusicStream(one.Stream);
        else if (one.IsStream) Raylib.ResumeMusicStream(one.Stream);
        else if (isHeld) Raylib.PauseSound(one.Sound);
        else Raylib.ResumeSound(one.Sound);
    }

    static void End(Playing one)
    {
        if (one.IsStream) Raylib.UnloadMusicStream(one.Stream);
        else
        {
            Raylib.StopSound(one.Sound);
            // Frees only the alias; the samples stay in loaded for the next voice.
            Raylib.UnloadSoundAlias(one.Sound);
        }
    }

    void UnloadAll()
    {
        // Aliases go first, because they use the samples of the loaded sounds.
        foreach (var one in playing.Values.Concat(leaving)) End(one);
        foreach (var sound in loaded.Values) Raylib.UnloadSound(sound);
        playing.Clear();
        leaving.Clear();
        loaded.Clear();
    }

    public void Dispose()
    {
        if (device.IsOn) UnloadAll();
        device.Silence();
    }
}
