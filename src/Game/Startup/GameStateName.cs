namespace PexloGames;

/// <summary>What the main scene is busy with.</summary>
public enum GameStateName { Normal, StoryBoard }
