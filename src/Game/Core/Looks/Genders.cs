namespace PexloGames;

/// <summary>People are male or female; clothes can be for both.</summary>
public enum Genders { Male, Female, Both }
