namespace PexloGames;

/// <summary>A purchase of a dinosaur: the dinosaur, its price and the supply that paid for it.</summary>
public sealed record DinoPurchaseArgs(Supply supply, int cost, DinoBlueprint dinoBlueprint);
