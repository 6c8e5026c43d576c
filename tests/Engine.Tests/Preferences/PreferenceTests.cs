/*
 * Tests that preferences outlive the game that set them, whether it ends properly or is killed.
 * Most tests write with one GameHost, dispose it, and read with a second one on the same folder,
 * so that the values must come from the files. Plain and Protected are separate stores, and the
 * tests fill both to show that they stay in step. The kill test runs this test program again as a
 * separate process, in which SaveWriter does the saving.
 */
using System.Diagnostics;

namespace PexloGames.Tests;

using Preferences = Engine.Preferences;

public sealed class PreferenceTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no test sees the saves of another.
    /// </summary>
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void All_kinds_of_values_come_back_after_a_new_start()
    {
        using (var game = new GameHost(saves: folder))
        {
            game.Do(() =>
            {
                foreach (var store in new[] { Preferences.Plain, Preferences.Protected })
                {
                    // Quotes, SQL and letters beyond ASCII must come back as plain text, not end
                    // up as part of a command.
                    store.SetText("text", "Größe '; DROP TABLE preference; --");
                    store.SetInt("int", int.MinValue);
                    store.SetFloat("float", 0.1f);
                    store.SetBool("bool", true);
                    store.SetVector("Vector", new(1.5f, float.MaxValue, -0.3333333f));
                    store.SetTexts("texts", ["a", "", "ü"]);
                    store.SetInts("ints", [1, -2]);
                    store.SetBools("bools", []);
                    store.SetInt("gone", 1);
                }
            });
            game.Frames(1);
            // Deleted after the frame that saved it and from one store only: closing the game must
            // still write the deletion, and the other store keeps its value.
            game.Do(() => Preferences.Protected.Delete("gone"));
        }

        using var again = new GameHost(saves: folder);
        again.Do(() =>
        {
            foreach (var store in new[] { Preferences.Plain, Preferences.Protected })
            {
                Assert.Equal("Größe '; DROP TABLE preference; --", store.GetText("text"));
                Assert.Equal((int.MinValue, 0.1f, true), (store.GetInt("int"), store.GetFloat("float"), store.GetBool("bool")));
                Assert.Equal(new(1.5f, float.MaxValue, -0.3333333f), store.GetVector("Vector"));
                Assert.Equal(["a", "", "ü"], store.GetTexts("texts", "x", 5));
                Assert.Equal([1, -2], store.GetInts("ints"));
                // A stored empty list is a value of its own, so the fallback of three times true
                // must not replace it.
                Assert.Equal([], store.GetBools("bools", true, 3));
                // Keys distinguish capitals: "Vector" was set and "vector" was not, so the
                // fallback 7 comes back. The same happens below when a text is asked for as a
                // number.
                Assert.Equal(7, store.GetInt("vector", 7));
                Assert.Equal(5, store.GetInt("text", 5));
            }
            Assert.Equal((true, false), (Preferences.Plain.Has("gone"), Preferences.Protected.Has("gone")));
            Assert.Equal([true, true, true], Preferences.Plain.GetBools("new", true, 3));
            // Reading with a fallback must not store it.
            Assert.False(Preferences.Plain.Has("new"));
        });
    }

    /// <summary>A price and the goods, although somebody else is in a hurry to save.</summary>
    [Fact]
    public void What_belongs_together_is_saved_together()
    {
        string killed = Path.Combine(folder, "killed");
        using (var game = new GameHost(saves: folder))
        {
            game.Do(() => Preferences.Plain.SetInt("gems", 10));
            // Brings the 10 into the files first, since the copy made below has to contain it.
            game.Frames(1);
            game.Do(() => Preferences.SaveTogether(() =>
            {
                Preferences.Plain.SetInt("gems", 0);
                // Asks for a save halfway, after the gems are gone and before the egg is there.
                // The files copied right after it are what a kill at this moment would leave, and
                // they must still show 10 gems and no egg.
                Preferences.Protected.Save();
                Directory.CreateDirectory(killed);
                foreach (string file in Directory.GetFiles(folder, "*.db*")) File.Copy(file, Path.Combine(killed, Path.GetFileName(file)));
                Preferences.Protected.SetBool("egg", true);
            }));
            game.Frames(1);
        }
        Assert.Equal((10, false), Saved(killed));
        Assert.Equal((0, true), Saved(folder));

        static (int, bool) Saved(string saves)
        {
            using var again = new GameHost(saves: saves);
            return again.Do(() => (Preferences.Plain.GetInt("gems"), Preferences.Protected.GetBool("egg")));
        }
    }

    /// <summary>Killed fifty times while it writes, in ten games beside each other.</summary>
    [Fact]
    public async Task A_killed_game_comes_back_whole_and_with_its_last_frame() =>
        await Task.WhenAll(Enumerable.Range(0, 10).Select(game => KillAgainAndAgain(Path.Combine(folder, $"{game}"), game)));

    /// <summary>
    /// Each round continues the saves of the round before, so damage from one kill would also show
    /// in the next.
    /// </summary>
    static async Task KillAgainAndAgain(string saves, int game)
    {
        Directory.CreateDirectory(saves);
        for (int time = 0; time < 5; time++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, [typeof(PreferenceTests).Assembly.Location]) { RedirectStandardOutput = true };
            // Under the dotnet program the test assembly has to be named as an argument; a test
            // program that starts by itself needs none.
            if (!Path.GetFileNameWithoutExtension(start.FileName).Equals("dotnet", StringComparison.OrdinalIgnoreCase)) start.ArgumentList.Clear();
            start.Environment[SaveWriter.Variable] = saves;
            using var process = Process.Start(start)!;
            // The first number appears after a whole frame, so the game is certainly running
            // before anything is killed.
            int last = int.Parse((await process.StandardOutput.ReadLineAsync())!);
            // In rounds 0, 2 and 4 the game is left to write 599 more frames, so both young and
            // long-running games are killed.
            for (int tidiesUp = last + 599; time % 2 == 0 && last < tidiesUp;) last = int.Parse((await process.StandardOutput.ReadLineAsync())!);
            // Game and round give fifty different delays from 0 to 147 milliseconds, so the kills
            // fall at different points of a frame.
            await Task.Delay((game * 5 + time) * 3);
            process.Kill();
            while (await process.StandardOutput.ReadLineAsync() is { } line)
                if (line.Length >= $"{last}".Length && int.TryParse(line, out int frame)) last = frame;
            await process.WaitForExitAsync();

            using var again = new GameHost(saves: saves);
            again.Do(() =>
            {
                int saved = Preferences.Plain.GetInt("0");
                // The writer prints a number after its frame is saved, so the files may be one
                // ahead of the last line but never behind it.
                Assert.True(saved >= last && saved <= last + 1,
                    $"{saved} of {last}: {Preferences.News} {string.Join(';', Directory.GetFiles(saves))} {string.Join(';', Engine.Log.Entries.Select(e => e.Text))}");
                for (int key = 0; key < SaveWriter.Keys; key++)
                {
                    // A frame is saved as a whole or not at all, so the keys of both stores must
                    // show the same number.
                    Assert.Equal(saved, Preferences.Plain.GetInt($"{key}"));
                    Assert.Equal(new string('x', saved % 50) + saved, Preferences.Protected.GetText($"{key}"));
                }
                Assert.Null(Preferences.News);
            });
        }
    }

    [Fact]
    public void An_altered_protected_value_is_not_believed_and_the_others_stay()
    {
        using (var game = new GameHost(saves: folder)) game.Do(() =>
        {
            Preferences.Protected.SetInt("GemSupply", 128);
            Preferences.Protected.SetInt("GoldSupply", 5);
            Preferences.Protected.SetText("PlayerName", "Mara");
        });
        string file = Path.Combine(folder, "saves.db");
        using (var connection = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={file};Pooling=false"))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            // Puts the stored form of 128 under the other key. It is undamaged in itself but in
            // the wrong place, so GoldSupply must come back as 5 and the log must name it.
            command.CommandText = "UPDATE preference SET value = (SELECT value FROM preference WHERE key = 'GemSupply') WHERE key = 'GoldSupply'";
            command.ExecuteNonQuery();
        }
        Assert.DoesNotContain("Mara", File.ReadAllText(file)); // now, since Windows gives nobody a file that a game uses

        using var again = new GameHost(saves: folder);

        Assert.Equal((128, 5, "Mara"), again.Do(() => (Preferences.Protected.GetInt("GemSupply"), Preferences.Protected.GetInt("GoldSupply"),
            Preferences.Protected.GetText("PlayerName"))));
        Assert.Contains(again.Log, entry => entry.Text.Contains("'GoldSupply' is damaged"));
    }

    [Fact]
    public void After_a_wipe_the_old_game_writes_nothing_back()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Preferences.Plain.SetInt("a", 1);
            Preferences.Plain.DeleteAll();
            // From here on a setter reports false and changes nothing, so the wiped store stays
            // empty.
            Preferences.RefusesWrites = true;
        });

        Assert.False(game.Do(() => Preferences.Plain.SetBool("b", true)));
        Assert.False(game.Do(() => Preferences.Plain.Has("a") || Preferences.Plain.Has("b")));
    }

    [Theory]
    [InlineData("02/29/2024 23:59:59", true)]
    [InlineData("", false)]
    public void Dates_are_written_the_same_everywhere(string text, bool isDate)
    {
        using var game = new GameHost();
        var date = game.Do(() => DateText.Read(text));

        Assert.Equal(isDate, date.HasValue);
        // Half a second is cut off, not rounded up: 23:59:59.5 on the leap day stays 23:59:59 and
        // does not become the first of March.
        if (date is { } known) Assert.Equal(text, DateText.Write(known.AddMilliseconds(500)));
    }
}
