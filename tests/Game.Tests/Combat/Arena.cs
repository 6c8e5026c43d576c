namespace PexloGames.Tests;

/// <summary>An empty place where dinosaurs stand as they are put, and fight only as they are told.</summary>
sealed class Arena : IDisposable
{
    public GameHost Game { get; } = new();

    public BattleEntity Put(string kind, int level, Vector3 at, float yaw = 0) => Game.Do(() =>
    {
        var data = Assets.Load<CharacterData>("species/" + kind)!;
        var dino = DinoSpawner.SpawnAIDino(DinoBlueprint.CreateDinoBlueprint(data, level, 1, -1, true), null, at, Turn.Yaw(yaw), true, isOwnedByPlayer: false);
        dino.AI?.Enabled = false;
        return dino.battleEntity!;
    });

    public void Dispose() => Game.Dispose();
}
