namespace PexloGames;

/// <summary>The layers of the game by number.</summary>
public enum Layers
{
    Widgets = 8, PowerupParticle, Sky, Horse, Terrain, Quest, Invisible, Animal, Camera, BattleEntity, CutsceneCharacter, Players,
    Targettable, Resource, floor, QuestDestination, Clickable, Obstacle, SoundListener, Tree, Foliage, SneakGrass, ClickableButNotTargettable,
}
