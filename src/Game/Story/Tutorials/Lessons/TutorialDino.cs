namespace PexloGames;

/// <summary>The dinosaur with which a new player learns.</summary>
public static class TutorialDino
{
    /// <summary>The one that is with him; else the first in his first habitat.</summary>
    public static Dino? First => Game.CurrentOutOfHabitatDino.Alive() ?? FirstAtHome;

    public static Dino? FirstAtHome => HabitatManager.Instance.Alive() is { builtHabitatsInScene: [{ Dinos: [var first, ..] }, ..] } ? first : null;
}
