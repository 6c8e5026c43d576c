namespace PexloGames;

/// <summary>A dinosaur that the player has bought, and what he paid with.</summary>
public sealed record DinoPurchaseArgs(Supply supply, int cost, DinoBlueprint dinoBlueprint);
