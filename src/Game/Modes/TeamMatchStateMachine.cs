namespace PexloGames;

/// <summary>Leads all players through a team match.</summary>
[Unfinished("there are no matches")]
public sealed class TeamMatchStateMachine : PexloNetBehaviour
{
    static readonly PerGame<Action?> matchEnded = new(() => null);

    public static event Action? OnMatchEnded { add => matchEnded.Value += value; remove => matchEnded.Value -= value; }
}
