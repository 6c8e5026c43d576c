namespace PexloGames;

/// <summary>An event as an asset: raised when one of the player's dinosaurs has evolved.</summary>
public sealed class DinoEvolvedEventScriptable : DataAsset
{
    public Signal<PlayerDino> onDinoEvolved { get; } = new();

    public void Invoke(PlayerDino dino) => onDinoEvolved.Raise(dino);
}
