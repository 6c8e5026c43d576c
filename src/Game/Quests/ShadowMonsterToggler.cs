namespace PexloGames;

/// <summary>Shows the dinosaurs that guard a mission as shadow monsters.</summary>
public sealed class ShadowMonsterToggler : Component
{
    public SneakSection sneakSection = null!;

    protected override void OnCreated() => Hear(sneakSection.OnDinoSpawned, MakeShadow);

    static void MakeShadow(Dino dino) => dino.Object.Get<ShadowMonster>()?.Toggle(true);
}
