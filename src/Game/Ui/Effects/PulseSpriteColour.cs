namespace PexloGames;

/// <summary>Lets a picture pulse toward light blue, so that the player sees it.</summary>
[Unfinished("it does not pulse yet")]
public sealed class PulseSpriteColour : Component
{
    public Colour startingColour = Colour.White;
    public Sprite targetSprite = null!;

    [ByName] public void StartPulse() { }
    [ByName] public void StopPulseAndRestoreColour() { }
}
