namespace PexloGames;

/// <summary>Gives the person beside it a look of its own.</summary>
public sealed class Costume : Component
{
    public CharacterAppearanceSO look = null!;

    protected override void OnEnabled() => Object.Get<CharacterAppearance>()!.ChangeCharacterAppearance(look);
}
