namespace PexloGames;

/// <summary>The types of menu wheels over objects in the world.</summary>
public enum ContextWheelType
{
    None, HabitatContextWheel, OtherPlayerContextWheel, PlayerSelfContextWheel, DinoContextWheel, DinoContextWheelInPen, BuildHabitatContextWheel,
    DinoContextWheelInHabitat,
}
