namespace Modeller.Sounds;

/// <summary>Makes all sounds and all music from their descriptions.</summary>
static class SoundMaker
{
    public static void Make(string source, string made)
    {
        var book = Read(source);
        string sounds = Directory.CreateDirectory(Path.Combine(made, "sounds")).FullName,
            music = Directory.CreateDirectory(Path.Combine(made, "music")).FullName;

        // The longest first, so that no core is left with one at the end.
        var jobs = book.Music.Select(recipe => new Action(() => QoaFile.Write(Path.Combine(music, recipe.Name + ".qoa"), recipe.Make())))
            .Concat(book.Sounds.Concat(book.Voices).Select(recipe => new Action(() => QoaFile.WriteClean(Path.Combine(sounds, recipe.Name + ".qoa"),
                recipe.Make()))));
        Parallel.ForEach(System.Collections.Concurrent.Partitioner.Create(jobs, System.Collections.Concurrent.EnumerablePartitionerOptions.NoBuffering),
            job => job());

        // What is made no more would go on travelling with the game.
        var all = book.Sounds.Concat(book.Voices).Select(recipe => Path.Combine(sounds, recipe.Name + ".qoa"));
        foreach (string old in Directory.GetFiles(sounds).Except(all)) File.Delete(old);
    }

    /// <summary>Spectrograms of all sounds whose names contain a word.</summary>
    public static void MakeSheets(string source, string folder, string filter = "")
    {
        var book = Read(source);
        SoundSheet.Save(folder, "sounds", book.Sounds.Where(recipe => recipe.Name.Contains(filter)));
        SoundSheet.Save(folder, "voices", book.Voices.Where(recipe => recipe.Name.Contains(filter)));
        SoundSheet.Save(folder, "music", book.Music.Where(recipe => recipe.Name.Contains(filter)));
    }

    static SoundBook Read(string source) => new(Directory.GetFiles(source, "*.txt").Order(StringComparer.Ordinal).SelectMany(File.ReadLines));
}
