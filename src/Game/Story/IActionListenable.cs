namespace PexloGames;

/// <summary>Something the player can use, which tells tutorials when he does.</summary>
public interface IActionListenable : IComponent
{
    Signal UtilityAction { get; }
}
