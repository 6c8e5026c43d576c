namespace PexloGames.Tests;

/// <summary>A level field with the player on foot, and beside him a dinosaur of his own.</summary>
public sealed class Paddock : IDisposable
{
    public GameHost Game { get; }
    public Rider Rider { get; }
    public Dino Dino { get; }

    public Paddock(string kind = "TriceratopsA", string more = "")
    {
        string scene = $$"""
            { "children": {
              "Oversight": { "OversightModel": { "needMoreCurrencyPopup": null }, "ProgressQuestController": {} },
              "Field": { "layer": "floor", "BoxCollider": { "size": [160, 1, 160], "centre": [0, -0.5, 0] }, "NavSurface": {} },
              "Player": { "template": "HumanRider (Male)", "position": [-4, 0, 1] }{{more}}
            } }
            """;
        Game = new GameHost("Paddock", new Dictionary<string, string> { ["scenes/Paddock"] = scene });
        Rider = Game.Do(() => Objects.Create<PlayerSpawner>().localPlayerRiderScript = Objects.First<Rider>()!);
        Dino = AddDino(kind, Vector3.Zero, Rider);
        Game.Run(0.2f);
    }

    public Dino AddDino(string kind, Vector3 at, Rider? owner = null) => Game.Do(() =>
    {
        var dino = Objects.Copy(Assets.Template(kind)!, at).Get<Dino>()!;
        dino.characterData = Assets.Load<CharacterData>("species/" + kind)!;
        dino.Owner = owner;
        var record = DinoBlueprint.CreateDinoBlueprint(dino.characterData, 5, 2, -1, false);
        dino.AssignBlueprint(record, offlineDino: true);
        dino.battleEntity!.Initialize(record, null);
        return dino;
    });

    public void Dispose() => Game.Dispose();
}
