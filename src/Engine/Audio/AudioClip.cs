namespace Engine;

/// <summary>A sound or a piece of music from a file.</summary>
public sealed class AudioClip : IFromContent<AudioClip>
{
    static readonly Shared<string, AudioClip> files = new(file => new AudioClip(file));

    public string Name { get; }

    /// <summary>The length in seconds.</summary>
    public float Length { get; }

    public string File { get; }

    AudioClip(string file)
    {
        File = file;
        Name = Path.GetFileNameWithoutExtension(file);
        Length = SoundFile.Seconds(file);
    }

    /// <summary>Loads a sound from content/made, such as "sounds/click" or "music/home". A missing or damaged one is logged and returns null.</summary>
    public static AudioClip? At(string path)
    {
        try
        {
            foreach (string ending in (ReadOnlySpan<string>)[".qoa", ".wav"])
            {
                string file = RunningGame.Current.Setup.Content.FullPath($"made/{path}{ending}");
                if (System.IO.File.Exists(file)) return files[file];
            }
            Log.Error($"There is no sound content/made/{path}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"The sound content/made/{path} cannot be read: {e.Message}");
        }
        return null;
    }

    static string IFromContent<AudioClip>.Wanted => "the path of a sound in content/made";

    static bool IFromContent<AudioClip>.TryRead(ContentNode node, out AudioClip value) => (value = At(node.Text)!) is not null;
}
