namespace PexloGames;

/// <summary>A place to sneak past sleeping dinosaurs.</summary>
[Unfinished("there are none")]
public sealed class SneakSection : Component
{
    public void DestroyDinosForSection() { }
}
