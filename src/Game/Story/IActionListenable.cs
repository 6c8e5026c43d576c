namespace PexloGames;

/// <summary>Tells tutorials that the player has done what they wait for.</summary>
public interface IActionListenable : IComponent
{
    Action? UtilityAction { get; set; }
}
