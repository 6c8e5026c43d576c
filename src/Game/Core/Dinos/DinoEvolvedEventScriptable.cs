namespace PexloGames;

/// <summary>Tells everybody who knows the asset that one of the player's dinosaurs has evolved.</summary>
public sealed class DinoEvolvedEventScriptable : DataAsset
{
    public event Action<PlayerDino>? onDinoEvolved;

    public void Invoke(PlayerDino dino) => onDinoEvolved?.Invoke(dino);
}
