namespace PexloGames;

/// <summary>Cuts a model among widgets off where the panels and the circle around it end.</summary>
[Unfinished("it does not clip yet")]
public sealed class ClippedModel : Component;
