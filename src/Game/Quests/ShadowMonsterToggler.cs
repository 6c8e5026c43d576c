namespace PexloGames;

/// <summary>Whoever guards this mission is a shadow.</summary>
public sealed class ShadowMonsterToggler : Component
{
    public SneakSection sneakSection = null!;

    protected override void OnCreated() => sneakSection.OnDinoSpawned += MakeShadow;

    protected override void OnDestroyed() => sneakSection.Alive()?.OnDinoSpawned -= MakeShadow;

    static void MakeShadow(Dino dino) => dino.Object.Get<ShadowMonster>()?.Toggle(true);
}
