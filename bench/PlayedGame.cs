/*
 * Plays the game on a thread of its own and notes what each frame costs, so that a bench can see
 * what a player suffers from others. The constructor returns only once the player is at home in an
 * online room. After that the owner calls Watch to start counting, ToString for the result, and
 * Dispose to end the game. The list of frames is shared between the two threads and is used only
 * under its lock.
 */
#pragma warning disable RS0030 // it keeps real time, outside of the game
using Rooms;

/// <summary>A real game without a window: its player stands at home among the others, while somebody does harm to them.</summary>
sealed class PlayedGame : IDisposable
{
    const double lateFrame = 50;

    readonly CancellationTokenSource stop = new();
    readonly Task playing;
    readonly List<double> frames = [];
    readonly ManualResetEventSlim isHome = new();
    int losses, strangers, lastNumber;

    public PlayedGame(int port)
    {
        playing = Task.Factory.StartNew(() => Play(port), stop.Token, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        // Looks at the task every 100 ms, because a game that has failed never gets home; Wait
        // then throws its exception here.
        while (!isHome.Wait(100))
            if (playing.IsCompleted) playing.Wait();
    }

    /// <summary>From now on its frames count, by the time that they take of a processor: others may use the machine too.</summary>
    public void Watch()
    {
        // Only the frames start anew; lost lines and newcomers are counted from the beginning.
        lock (frames) frames.Clear();
    }

    public override string ToString()
    {
        lock (frames)
            return $"{frames.Count} frames, the longest {frames.DefaultIfEmpty().Max():0} ms, {frames.Count(frame => frame > lateFrame)} over {lateFrame:0} ms, line lost {losses} times, {strangers} others came";
    }

    void Play(int port)
    {
        var game = new RunningGame(new GameSetup
        {
            Content = new ContentFolder(Path.GetFullPath("content")),
            Code = [typeof(GameStart).Assembly],
            Settings = new Settings { Rooms = $"127.0.0.1:{port}" },
            BeforeFirstScene = GameStart.BeforeFirstScene,
        });
        GameStart.WarmUp(game);
        using var work = new WorkWatch();
        using (game.Enter())
        {
            Pictures.Painter = new PexloGames.Tests.IdlePainter();
            // These are set before the first scene is loaded, so that its code already finds them.
            PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
            Preferences.Protected.SetText("PlayerName", "Rexa");
            Preferences.Protected.SetBool("HasMetFirstDino", true);
            Preferences.Plain.SetBool(TransDDOL.OFFLINE_PREF_KEY, false);
            Scenes.Load(SceneNames.INIT_SCENE);
        }
        bool wasInRoom = false;
        // Keeps an even pace and makes up for late frames, but for no more than a second of them.
        for (double next = RoomsBench.Now; !stop.IsCancellationRequested; next = Math.Max(next + Time.FrameSeconds, RoomsBench.Now - 1))
        {
            var before = work.Now;
            using (game.Enter())
            {
                GameLoop.RunFrame();
                bool isInRoom = Net.InRoom && !Net.OfflineMode;
                // Counts the change from in to out, so a long absence is one loss.
                if (wasInRoom && !isInRoom) losses++;
                wasInRoom = isInRoom;
                if (isInRoom && Net.Players[^1].Number > lastNumber) lastNumber = Net.Players[^1].Number;
                // Counts by numbers, so that those who have left again count too: with 3 as its
                // own number and 7 as the highest seen, four came.
                strangers = lastNumber - Net.LocalPlayer.Number;
                if (!isHome.IsSet && isInRoom && Game.IsPlayerAtHome && !SceneLoader.loadingScene && LoadingScreenController.Instance is not { IsShowing: true }) isHome.Set();
            }
            lock (frames) frames.Add((work.Now - before).Own);
            double wait = next + Time.FrameSeconds - RoomsBench.Now;
            // Waits on the token rather than sleeping, so Dispose doesn't have to sit out the
            // pause.
            if (wait > 0) stop.Token.WaitHandle.WaitOne(TimeSpan.FromSeconds(wait));
        }
        using (game.Enter()) App.Quit();
    }

    public void Dispose()
    {
        stop.Cancel();
        // Returns only when the game has quit, and throws what broke it off, if anything did.
        playing.Wait();
    }
}
