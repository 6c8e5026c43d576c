namespace PexloGames;

/// <summary>What the player can do with a thing at this moment. To use it is to gather, heal, mend or eat.</summary>
public enum Deed { None, Strike, Tame, GetOff, Use, Drink, GetOn, RideAgain }
