namespace PexloGames;

/// <summary>After a lost connection, tries once at once to come back.</summary>
[Unfinished("does not try")]
public sealed class LostConnectionHandler : PexloNetBehaviour
{
}
