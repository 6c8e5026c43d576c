namespace PexloGames;

/// <summary>The states of the main scene, by number.</summary>
public enum GameStateName { Normal, StoryBoard }
