namespace PexloGames;

/// <summary>The rings of buttons that open over things of the world.</summary>
public enum ContextWheelType
{
    None, HabitatContextWheel, OtherPlayerContextWheel, PlayerSelfContextWheel, DinoContextWheel, DinoContextWheelInPen, BuildHabitatContextWheel, DinoContextWheelInHabitat,
}
