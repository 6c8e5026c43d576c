namespace PexloGames;

/// <summary>A person whom nobody plays.</summary>
[Unfinished("cannot ride")]
public sealed class NPC : Component
{
    public Animator animator => Object.Get<Animator>()!;
}
