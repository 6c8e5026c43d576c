namespace PexloGames;

// The phases of a match. The master ends them by the clock, and the others follow the room's properties.
partial class TeamMatchStateMachine
{
    abstract class TeamMatchState(TeamMatchStateMachine matchStateMachine)
    {
        /// <summary>Since when this phase should be over.</summary>
        double? overdueSince;
        bool hasDoubted;

        protected TeamMatchStateMachine Match { get; } = matchStateMachine;
        protected TeamPvPManager Manager => Match.teamPvPManager;

        public abstract void Tick();

        /// <summary>True when the next phase begins. The master compares times; all others read the room's properties.</summary>
        /// <param name="longest">The most seconds that this phase takes. A master who always names a later end would keep everybody waiting.</param>
        protected bool HasBegun(MatchStates next, double at, double longest)
        {
            if (Net.IsMaster) return Net.ServiceTime > at || Net.Room?.Properties.Get(PVP_STATE, -1) == (int)next; // the last master began it as he left

            Match.RefreshMatchState();
            bool isOverdue = Match.MatchState != next && Net.ServiceTime > Math.Min(at, Match.PhaseBegan + longest + inaccuracy);
            overdueSince = isOverdue ? overdueSince ?? Net.ServiceTime : null;
            hasDoubted &= isOverdue;
            if (Net.ServiceTime > overdueSince + Net.SecondsOfPatience)
            {
                overdueSince = null;
                if (hasDoubted) Net.LeaveRoom(); // in vain: the service leads him to another one
                else Net.DoubtMaster();
                hasDoubted = !hasDoubted;
            }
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
            if (HasBegun(MatchStates.MatchIsRunning, start, COUNTDOWN_TO_NEXT_MATCH_LENGTH)) Match.StartGame();
        }
    }

    sealed class MatchIsRunning(TeamMatchStateMachine match) : TeamMatchState(match)
    {
        public override void Tick()
        {
            Manager.pvpTeamScoreUI.SetTimeLeft(GetTimeSpan(Net.ServiceTime, Match.MatchEndTime));
            if (HasBegun(MatchStates.MatchIsOver, Match.MatchEndTime, Match.MatchLength)) Match.EndGame();
        }
    }

    sealed class MatchIsOver(TeamMatchStateMachine match) : TeamMatchState(match)
    {
        public override void Tick()
        {
            if (HasBegun(MatchStates.CountdownForNewMatch, Match.MatchEndTime + SHOW_SCORES_DURATION, SHOW_SCORES_DURATION)) Match.StartCountdown();
        }
    }
}
