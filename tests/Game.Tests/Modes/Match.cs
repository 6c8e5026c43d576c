namespace PexloGames.Tests;

/// <summary>Several players on one room service who travel to a match, each with a dinosaur of his own.</summary>
public sealed class Match(bool withHerds = false) : IDisposable
{
    readonly ServiceHost service = new();
    readonly List<GameHost> games = [];

    public GameHost[] Players => [.. games];

    /// <summary>In the base, on a dinosaur that lives there, and not quite well. The others' machines sleep until he is there, and their match goes on.</summary>
    public GameHost NewPlayer(string name, int kind = 3)
    {
        var game = GameHost.InBase(service, name, withHerds: withHerds);
        games.Add(game);
        game.Do(() =>
        {
            var dino = HabitatManager.Instance.AddDino(CharacterDataContainer.GetCharacterData(kind), 1);
            var record = (PlayerDino)dino.dinoBlueprint!;
            record.CurrentHealth = 1000;
            record.Ride();
        });
        return game;
    }

    /// <summary>Somebody in the room of whom nobody sees anything.</summary>
    public GameHost NewGuest(string room)
    {
        var game = new GameHost(service: service);
        games.Add(game);
        game.Do(static () =>
        {
            Net.JoinsLobby = true;
            Net.Connect(NetConnector.GAME_VERSION);
        });
        RunUntil(() => game.Do(static () => Net.InLobby));
        game.Do(() => Net.JoinRoom(room));
        return game;
    }

    public void Travel(GameHost game, RoomType roomType, string scene = SceneNames.JUNGLE_SCENE)
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new SceneReference(scene), roomType));
        RunUntil(() => game.Do(() => !SceneLoader.loadingScene));
    }

    public void Leave(GameHost game)
    {
        games.Remove(game);
        game.Dispose();
    }

    /// <summary>The game, or the service if none is given, does nothing for a while, like a process on a machine that sleeps.</summary>
    public void Pause(GameHost? game, float seconds)
    {
        if (game is null) service.IsPaused = true;
        else game.Line.IsPulled = true;
        Together.Run(seconds, [.. games.Where(other => other != game)]);
        if (game is null) service.IsPaused = false;
        else game.Line.IsPulled = false;
    }

    /// <summary>The service is away for a while: it sleeps, or it was ended and begins anew, without its rooms.</summary>
    /// <param name="before">What the players do just before it is back.</param>
    public void Away(float seconds, bool beginsAnew, Action? before = null)
    {
        if (beginsAnew) service.Kill();
        Pause(null, seconds);
        before?.Invoke();
        if (beginsAnew) service.Start();
    }

    public void Run(float seconds) => Together.Run(seconds, Players);
    public void RunUntil(Func<bool> isSo) => Together.RunUntil(isSo, Players);

    public static BattleEntity OwnFighter(GameHost game) => game.Do(() => Game.LocalDinoBattleEntity!);

    /// <summary>How one player's dinosaur stands in another one's game.</summary>
    public static BattleEntity Copy(BattleEntity original, GameHost game) => game.Do(() => NetView.Find(original.NetView!.ViewId)!.Object.Get<BattleEntity>()!);

    public void Dispose()
    {
        foreach (var game in games) game.Dispose();
        service.Dispose();
    }
}
