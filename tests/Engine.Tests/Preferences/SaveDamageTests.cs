/*
 * Damages the files of a save in many ways and checks what the next start reports and which
 * progress it finds. Play leaves a save with one progress number throughout, either closed
 * properly or as a kill would leave it. A test then changes the files, and Open starts a game on
 * them and returns the news together with Progress. The folder belongs to one test case and is
 * deleted with it, so a test must leave a folder at that path.
 */
using Microsoft.Data.Sqlite;

namespace PexloGames.Tests;

using Preferences = Engine.Preferences;

/// <summary>Whatever happens to the files, the player has his progress or is told what he lost, and no good copy is spoilt.</summary>
public sealed class SaveDamageTests : IDisposable
{
    const int keys = 150;

    /// <summary>In memory where there is such a place: a thousand starts wait for the disk too long.</summary>
    readonly string folder = Directory.CreateDirectory(Path.Combine(Directory.Exists("/dev/shm") ? "/dev/shm" : Path.GetTempPath(), Path.GetRandomFileName()))
        .FullName;

    /// <summary>
    /// Public and static because xUnit looks it up by the name given to SkipWhen.
    /// </summary>
    public static bool IsOnWindows => OperatingSystem.IsWindows();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The text lists files and what happens to them, followed by the expected news and progress.
    /// Damage to the copy or the mark alone is no news, as the save itself is whole.
    /// </summary>
    [Theory]
    [InlineData("saves.db gone", SaveEvent.WentBack, 1)]
    [InlineData("saves.db emptied", SaveEvent.WentBack, 1)]
    [InlineData("saves.db garbled", SaveEvent.WentBack, 1)]
    [InlineData("saves.db garbled, saves copy.db emptied", SaveEvent.AreLost, 0)]
    [InlineData("saves.db garbled, saves copy.db garbled", SaveEvent.AreLost, 0)]
    [InlineData("saves.db gone, saves copy.db gone", SaveEvent.AreLost, 0)]
    [InlineData("saves copy.db garbled", null, 1)]
    [InlineData("saves.mark garbled", null, 1)]
    [InlineData("saves.mark gone", null, 1)]
    [InlineData("saves.db-wal gone", SaveEvent.EndIsMissing, 1)]
    [InlineData("saves.db-wal emptied", SaveEvent.EndIsMissing, 1)]
    [InlineData("saves.db-wal garbled", SaveEvent.EndIsMissing, 1)]
    public void What_is_damaged_is_told_and_mended(string damage, SaveEvent? told, int progress)
    {
        Play(1);
        // After a proper end the log has nothing to lose. After a kill it holds progress 2, and
        // without it the game falls back to 1.
        if (damage.Contains("-wal")) Play(2, isKilled: true);
        foreach (string one in damage.Split(", "))
        {
            // The last space divides name and damage, since "saves copy.db" has a space of its
            // own.
            int end = one.LastIndexOf(' ');
            string file = Path.Combine(folder, one[..end]);
            if (one.EndsWith("gone", StringComparison.Ordinal)) File.Delete(file);
            else
                File.WriteAllBytes(file, one.EndsWith("emptied", StringComparison.Ordinal)
                    ? [] : [.. File.ReadAllBytes(file).Select(static (value, place) => (byte)(value + place))]);
        }

        // The news is left unread the first time, so the second start must tell it again; once
        // read, it is gone at the third.
        Assert.Equal((told, progress), Open(isRead: false));
        Assert.Equal((told, progress), Open());
        Assert.Equal((null, progress), Open());
        // A damaged file is set aside under a new name. One that is gone leaves nothing to keep.
        if (!damage.Contains("gone") && told is not null) Assert.NotEmpty(Directory.GetFiles(folder, "damaged*"));
    }

    [Fact]
    public void The_log_of_an_emptied_save_is_kept_with_it()
    {
        Play(1);
        Play(2, isKilled: true);
        byte[] log = File.ReadAllBytes(Path.Combine(folder, "saves.db-wal"));
        // Progress 2 is now only in the log, which cannot be used without its save. The game goes
        // back to 1 but must keep the log byte for byte.
        File.WriteAllBytes(Path.Combine(folder, "saves.db"), []);

        Assert.Equal((SaveEvent.WentBack, 1), Open());
        Assert.Equal(log, File.ReadAllBytes(Assert.Single(Directory.GetFiles(folder, "damaged*-wal"))));
    }

    /// <summary>Tidied up, synchronised, unplugged: whatever took the saves away, the running game still knows everything.</summary>
    [Theory(Skip = "Windows lets nobody move or delete what a game uses", SkipWhen = nameof(IsOnWindows))]
    [InlineData("folder deleted")]
    [InlineData("folder deleted, closed at once")]
    [InlineData("folder moved")]
    [InlineData("folder cannot be made again")]
    [InlineData("file replaced by an older one")]
    public void Saves_that_vanish_during_the_game_are_written_anew(string how)
    {
        Play(1);
        // Both names lie beside the folder, not in it, so they survive its removal; the end of the
        // test has to clear them away itself.
        string file = Path.Combine(folder, "saves.db"), elsewhere = folder + " elsewhere", old = folder + " old";
        File.Copy(file, old);
        using (var game = new GameHost(saves: folder))
        {
            game.Do(() => SetAll(2));
            game.Frames(1);
            if (how.StartsWith("file", StringComparison.Ordinal)) File.Move(old, file, overwrite: true);
            else Directory.Move(folder, elsewhere);
            if (how.Contains("cannot"))
            {
                // A file with the folder's name stops the game from making the folder again, until
                // it is deleted below.
                File.WriteAllText(folder, "");
                Together.RunUntil(() => game.Do(() => Preferences.News?.What == SaveEvent.CannotBeWritten), game);
                File.Delete(folder);
                Together.RunUntil(() => game.Do(() => Preferences.News?.What == SaveEvent.AreWrittenAgain), game);
            }
            else if (!how.Contains("closed")) Together.RunUntil(() => game.Log.Any(static entry => entry.Text.Contains("written anew")), game);
        }
        Assert.Equal((null, 2), Open());
        // With the save gone, progress 2 can only come from the copy, so that was written anew as
        // well.
        File.Delete(file);
        Assert.Equal((SaveEvent.WentBack, 2), Open());
        File.Delete(old);
        if (Directory.Exists(elsewhere)) Directory.Delete(elsewhere, recursive: true);
    }

    [Fact]
    public void A_backup_can_be_put_back()
    {
        string file = Path.Combine(folder, "saves.db");
        Play(1);
        byte[] backup = File.ReadAllBytes(file);
        Play(2);
        File.WriteAllBytes(file, backup);

        // The player's older file wins over the newer copy, but the game says that something is
        // missing.
        Assert.Equal((SaveEvent.EndIsMissing, 1), Open());
        Assert.Equal((null, 1), Open());
        Assert.Single(Directory.GetFiles(folder, "damaged* copy.db")); // the newer one
    }

    /// <summary>It knows nothing of sums and times, and may have been killed, with a good copy from before.</summary>
    [Fact]
    public void What_an_older_game_wrote_into_the_save_counts()
    {
        Play(1);
        // Changes one of 300 values, so -1 is the wanted result: the 3 was accepted and not
        // replaced from the copy, even at the second start.
        Run("UPDATE preference SET value = 3 WHERE store = 0 AND key = '0'");

        Assert.Equal((null, -1), Open());
        Assert.Equal((null, -1), Open());
    }

    [Fact]
    public void A_save_that_is_in_use_or_comes_from_a_newer_game_is_left_alone()
    {
        Play(1);
        using (var first = new GameHost(saves: folder))
        {
            Assert.Equal(1, first.Do(() => Progress));
            // The second game starts with empty stores, hence 0, while the first one still holds
            // the files.
            Assert.Equal((SaveEvent.AreInUse, 0), Open());
        }
        Run("PRAGMA user_version = 2; UPDATE installation SET value = '2 and something new' WHERE name = 'state'");
        // Read after the change above, so the comparison shows that opening did not alter a byte.
        byte[] newer = File.ReadAllBytes(Path.Combine(folder, "saves.db"));

        Assert.Equal((SaveEvent.AreTooNew, 0), Open());
        Assert.Equal(newer, File.ReadAllBytes(Path.Combine(folder, "saves.db")));
    }

    /// <summary>In the file and in what is written behind it, of a game that ended properly and of one that was killed.</summary>
    [Fact]
    public void One_wrong_bit_is_harmless_or_noticed()
    {
        Play(1);
        Play(2, isKilled: true);
        var files = Directory.GetFiles(folder).ToDictionary(file => file, File.ReadAllBytes);
        // The copy stays whole because each round falls back on it at the end. Empty files have no
        // bit to turn and would make the remainder below divide by zero.
        string[] damageable = [.. files.Keys.Where(file => !file.EndsWith("copy.db", StringComparison.Ordinal) && files[file].Length > 0)];
        for (int time = 0; time < 500; time++)
        {
            // Each round starts from the same files, without what the last one left or added.
            foreach (string file in Directory.GetFiles(folder)) File.Delete(file);
            foreach (var (file, bytes) in files) File.WriteAllBytes(file, bytes);
            string damaged = damageable[time % damageable.Length];
            // The large prime scatters the places over the file; as a long, the product cannot
            // overflow. Bit 13, for example, is in byte 1 and is turned by 1 << 5 = 32.
            int bit = (int)(time * 1_000_000_007L % (files[damaged].Length * 8));
            byte[] wrong = [.. files[damaged]];
            wrong[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(damaged, wrong);

            var (told, progress) = Open();
            // Silence is allowed only if nothing was lost. With news, either the last progress or
            // the one before may be there, but no mixture, which would be -1.
            Assert.True(told is null ? progress == 2 : progress is 1 or 2, $"bit {bit} of {Path.GetFileName(damaged)}: {told}, {progress}");
            // Whatever the game settled on must be in the copy by now, so losing the save gives
            // the same progress.
            File.Delete(Path.Combine(folder, "saves.db"));
            Assert.Equal((SaveEvent.WentBack, progress), Open());
        }
    }

    /// <summary>
    /// Needs a closed game. Without pooling, the file is released as soon as the connection is
    /// disposed.
    /// </summary>
    void Run(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "saves.db")};Pooling=false");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>The same number everywhere, or -1.</summary>
    static int Progress
    {
        get
        {
            int one = Preferences.Plain.GetInt("0");
            // Missing numbers read as 0 and missing texts as "", so an empty save counts as
            // progress 0 and not as -1.
            return Enumerable.Range(0, keys).All(key => Preferences.Plain.GetInt($"{key}") == one
                && Preferences.Protected.GetText($"{key}") == (one == 0 ? "" : $"Dinosaur {one}")) ? one : -1;
        }
    }

    (SaveEvent?, int) Open(bool isRead = true)
    {
        using var _ = new RunningGame(new GameSetup { Content = new ContentFolder(folder), Code = [], Saves = folder }).Enter();
        try
        {
            var told = Preferences.News?.What;
            // Marks the news as read, so that the next start does not repeat it.
            if (isRead) Preferences.News = null;
            return (told, Progress);
        }
        finally
        {
            // Runs while the game is still entered and after the result is worked out, even if
            // reading threw.
            App.Quit();
        }
    }

    static void SetAll(int progress)
    {
        for (int key = 0; key < keys; key++)
        {
            Preferences.Plain.SetInt($"{key}", progress);
            Preferences.Protected.SetText($"{key}", $"Dinosaur {progress}");
        }
    }

    void Play(int progress, bool isKilled = false)
    {
        string killed = folder + " killed";
        using (var game = new GameHost(saves: folder))
        {
            game.Do(() => SetAll(progress));
            game.Frames(1);
            // Leaving here disposes the game, which is the proper end.
            if (!isKilled) return;

            Directory.CreateDirectory(killed);
            // Copied while the game still runs, since closing it would change the files. They
            // replace the folder once the game has let go of it.
            foreach (string file in Directory.GetFiles(folder, "*.db*")) File.Copy(file, Path.Combine(killed, Path.GetFileName(file)));
        }
        // The pattern above does not match the mark, so it is fetched by itself before the folder
        // is deleted.
        File.Copy(Path.Combine(folder, "saves.mark"), Path.Combine(killed, "saves.mark"));
        Directory.Delete(folder, recursive: true);
        Directory.Move(killed, folder);
    }
}
