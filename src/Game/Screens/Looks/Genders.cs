namespace PexloGames;

/// <summary>People are male or female. What can be worn may be for both.</summary>
public enum Genders { Male, Female, Both }
