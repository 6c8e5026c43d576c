using System.Diagnostics;
using System.Runtime;
using Engine.Desktop;
using PexloGames.Tests;

/// <summary>
/// Plays as a player does: rides, fights, flies, opens every page and travels, and tells which pictures came late. A picture that is
/// late is seen as a jerk, so the middle one says nothing; the loading screen may jerk.
/// </summary>
static class SmoothBench
{
    const int picturesForEachRepeat = 4, secondsBetweenSigns = 10;

    static readonly List<PlayedPicture> pictures = [];
    static readonly List<double> repeats = [];
    static string during = "";
    static RunningGame game = null!;
    static ScriptedPlayer player = null!;
    static WorkWatch work = null!;
    static Stopwatch sinceSign = null!;
    static int picturesWanted, steps;

    /// <summary>In a trial, most steps go without a picture.</summary>
    static bool IsDrawn => !Timing.IsTrial || steps % Time.FramesPerSecond == 0;

    /// <summary>Without a window it takes a tenth of the time and shows what the game itself takes of a picture.</summary>
    public static void Run(int seconds, bool hasWindow) => Play(hasWindow, () =>
    {
        picturesWanted = seconds * Time.FramesPerSecond;
        Action[] play = [Ride, OpenPages, Fight, Fly, () => Travel("Jungle"), Ride, Fight, () => Travel("Snow"), Ride, Fly, () => Travel("Base")];
        for (int step = 0; pictures.Count < picturesWanted; step++) play[step % play.Length]();
    });

    /// <summary>Only the pages, from the first time that each is opened. Without a window it shows what they take of the game's step.</summary>
    public static void RunPages(bool hasWindow) => Play(hasWindow, OpenPages);

    static void Play(bool hasWindow, Action play)
    {
        pictures.Clear();
        repeats.Clear();
        sinceSign = Stopwatch.StartNew();
        picturesWanted = 0;
        game = GameStart.New(Path.GetFullPath("content"));
        GameStart.WarmUp(game);
        using var window = hasWindow ? new GameWindow(game, "Bench", 1280, 720) { PassesInput = false } : null;
        if (window is null)
            using (game.Enter()) Pictures.Painter = new IdlePainter();
        using var watch = work = new WorkWatch();
        player = new ScriptedPlayer(game, () => Draw(window));
        Begin();
        play();
        SmoothReport.Tell(pictures, repeats);
    }

    static void Draw(GameWindow? window)
    {
        steps++;
        var (compiled, collected) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        var begun = work.Now;
        if (window is not null) window.RunFrame(draw: false);
        else
            using (game.Enter()) GameLoop.RunFrame();
        var played = work.Now;
        if (IsDrawn) window?.Draw();
        PlayedPicture picture = new(during, watch.Elapsed.TotalMilliseconds, played - begun, work.Now - played,
            (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds, (GC.GetTotalPauseDuration() - collected).TotalMilliseconds,
            GC.GetAllocatedBytesForCurrentThread() - bytes);
        if (sinceSign.Elapsed.TotalSeconds > secondsBetweenSigns) GiveSign();
        using (game.Enter())
            if (during == "" || LoadingScreenController.Instance is { IsShowing: true } || SceneLoader.loadingScene) return;

        pictures.Add(picture);
        if (window is null || !IsDrawn || pictures.Count % picturesForEachRepeat != 0) return;

        watch.Restart();
        window.Draw();
        repeats.Add(watch.Elapsed.TotalMilliseconds);
    }

    /// <summary>Tells whoever waits how far it is.</summary>
    static void GiveSign()
    {
        Console.WriteLine($"… {pictures.Count}{(picturesWanted > 0 ? $" of {picturesWanted}" : "")} pictures, {(during == "" ? "on the way to the next" : during)}");
        sinceSign.Restart();
    }

    static void Begin()
    {
        player.RunUntil(static () => Scenes.Active.Name == "Start", 60);
        player.Run(3);
        player.Click("Interface/Look/Paper/Confirm");
        player.RunUntil(static () => Scenes.Active.Name == "Base", 60);
        player.Run(3);
        player.Press(Key.Space); // the first only asks
        player.Press(Key.Space);
        player.Run(3);
        Do(static () =>
        {
            GraphicsManager.ChangeQualityLevel(0);
            Objects.Destroy(Objects.First<RankUpManager>()); // its cards would cover the world, and nobody takes them
            OversightModel.Instance.PlayerXpBank.PlayerLevel = 12;
            DialogueManager.Instance!.StopConversationInstant();
            foreach (string kind in (string[])["TriceratopsA", "PteranodonA"])
                ((PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/" + kind)!, 2).dinoBlueprint!).SetIsSaddled(true);
        });
        player.Run(5);
    }

    static void Ride()
    {
        Mount(Species.Triceratops);
        during = "riding";
        for (int i = 0; i < 5; i++)
        {
            player.Hold(Key.W, 3);
            player.Hold(i % 2 == 0 ? Key.D : Key.A, 0.6f);
        }
        during = "";
    }

    static void Fly()
    {
        Mount(Species.Pteranodon);
        during = "flying";
        player.Hold(Key.Shift, 4);
        player.Hold(Key.W, 8);
        player.Hold(Key.Control, 6);
        during = "";
    }

    static void Fight()
    {
        Mount(Species.Triceratops);
        Do(static () =>
        {
            var rider = Game.LocalRider!;
            var kind = Assets.Load<CharacterData>("species/VelociraptorA")!;
            var enemy = DinoBlueprint.CreateDinoBlueprint(kind, 1, 4, -1, storyAIDino: true);
            DinoSpawner.SpawnAIDino(enemy, null, rider.Object.Position + rider.Object.Forward * 8, Quaternion.Identity, worldPositionStays: false,
                isOwnedByPlayer: false);
        });
        during = "fighting";
        for (int i = 0; i < 12; i++)
        {
            player.Press(Key.Space);
            player.Run(1);
        }
        during = "";
        Do(static () => Game.LocalRider!.CurrentBattleEntity.Heal(1e6f));
    }

    static void OpenPages()
    {
        player.Run(2);
        ViewNames[] pages =
        [
            ViewNames.Crafting, ViewNames.Story, ViewNames.Multiplayer, ViewNames.MenuShop, ViewNames.DinoIndex, ViewNames.Abilities,
            ViewNames.CharacterCustomizationView, ViewNames.Settings,
        ];
        foreach (var page in pages)
        {
            during = $"opening {page}";
            Do(() => MainSceneUIManager.Instance!.After(Wait.NextFrame, () => MainSceneUIManager.Instance!.ChangeView(page))); // or no picture would count it
            player.Run(1.5f);
        }
        Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        player.Run(1.5f);
        during = "";
    }

    static void Travel(string area)
    {
        Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.PathOf(area)!), RoomType.Normal));
        player.RunUntil(() => Scenes.Active.Name == area && !SceneLoader.loadingScene && LoadingScreenController.Instance is not { IsShowing: true }, 120);
        during = "arriving";
        player.Run(3);
        during = "";
    }

    static void Mount(Species species)
    {
        Do(() =>
        {
            var wanted = HabitatManager.Instance.GetAllInhabitants().FirstOrDefault(dino => dino.characterData.species == species);
            if (wanted is not null && Game.LocalRider!.MountedDino?.species != species)
                HabitatManager.Instance.MoveOutOfHabitat(wanted.FacilityEntityID, Game.LocalRider, progressQuest: false, playAsWild: false);
        });
        player.Run(2);
        Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            MainSceneUIManager.Instance!.ClearAllPopups();
        });
    }

    static void Do(Action action)
    {
        using (game.Enter()) action();
    }
}
