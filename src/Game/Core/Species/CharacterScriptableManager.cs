namespace PexloGames;

/// <summary>Finds the assets for the looks of people by name.</summary>
[Order(Created = -1000)]
public sealed class CharacterScriptableManager : Component
{
    static readonly PerGame<CharacterScriptableManager?> instance = new(() => null);

    public CharacterAppearanceSOdict characterAppearanceDict = null!;

    public static CharacterScriptableManager Instance => instance.Value.Alive()!;

    protected override void OnCreated() => instance.Claim(this);
}
