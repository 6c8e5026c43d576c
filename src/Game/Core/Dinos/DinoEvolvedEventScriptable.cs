namespace PexloGames;

/// <summary>An event as an asset: raised when one of the player's dinosaurs has evolved.</summary>
public sealed class DinoEvolvedEventScriptable : DataAsset
{
    public event Action<PlayerDino>? onDinoEvolved;

    public void Invoke(PlayerDino dino) => onDinoEvolved?.Invoke(dino);
}
