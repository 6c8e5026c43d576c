namespace PexloGames;

// What happens in each phase, and what ends it: for the master the clock, for all others the room.
partial class TeamMatchStateMachine
{
    abstract class TeamMatchState(TeamMatchStateMachine matchStateMachine)
    {
        protected TeamMatchStateMachine Match { get; } = matchStateMachine;
        protected TeamPvPManager Manager => Match.teamPvPManager;

        public abstract void Tick();

        /// <summary>For everybody at the same time, if the others hear of it.</summary>
        protected bool HasBegun(MatchStates next, double at)
        {
            if (Net.IsMaster) return Net.ServiceTime > at;

            Match.RefreshMatchState();
            return Match.MatchState == next;
        }
    }

    sealed class NotInMatch(TeamMatchStateMachine match) : TeamMatchState(match)
    {
        public override void Tick() { }
    }

    sealed class CountdownForNewMatch(TeamMatchStateMachine match) : TeamMatchState(match)
    {
        public override void Tick()
        {
            double start = Match.MatchEndTime - Match.MatchLength;
            Manager.pvpTeamScoreboard.SetNextMatchCountdown(GetTimeSpan(Net.ServiceTime, start));
            if (HasBegun(MatchStates.MatchIsRunning, start)) Match.StartGame();
        }
    }

    sealed class MatchIsRunning(TeamMatchStateMachine match) : TeamMatchState(match)
    {
        public override void Tick()
        {
            Manager.pvpTeamScoreUI.SetTimeLeft(GetTimeSpan(Net.ServiceTime, Match.MatchEndTime));
            if (HasBegun(MatchStates.MatchIsOver, Match.MatchEndTime)) Match.EndGame();
        }
    }

    sealed class MatchIsOver(TeamMatchStateMachine match) : TeamMatchState(match)
    {
        public override void Tick()
        {
            if (HasBegun(MatchStates.CountdownForNewMatch, Match.MatchEndTime + SHOW_SCORES_DURATION)) Match.StartCountdown();
        }
    }
}
