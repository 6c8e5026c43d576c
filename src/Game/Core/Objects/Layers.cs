namespace PexloGames;

/// <summary>The layers that the game gives a meaning, by their numbers.</summary>
public enum Layers
{
    Widgets = 8, PowerupParticle, Sky, Horse, Terrain, Quest, Invisible, Animal, Camera, BattleEntity, CutsceneCharacter, Players,
    Targettable, Resource, floor, QuestDestination, Clickable, Obstacle, SoundListener, Tree, Foliage, SneakGrass, ClickableButNotTargettable,
}
