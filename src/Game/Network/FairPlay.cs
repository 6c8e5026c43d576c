using PexloGames.Abilities;
using Rooms;

namespace PexloGames;

/// <summary>
/// Decides which remote calls of other players are allowed. That depends on the mode of the room, on who owns the object, and on range
/// and frequency of attacks. Calls that arrive late and all at once, as they do over a bad connection, are allowed.
/// </summary>
sealed class FairPlay
{
    /// <summary>The network views that one player may have here: a rider has two, and the last dinosaur may still be there with the next one.</summary>
    const int mostBodies = 8;

    /// <summary>What the master of a survival room may place.</summary>
    const int mostFood = 40;

    /// <summary>The longest distance of an attack. It includes the range itself and the error with which players see each other's positions.</summary>
    const float reach = 45;

    /// <summary>Seconds. A connection that is silent for longer counts as lost, so older positions are not needed.</summary>
    const double mostSecondsLate = 10;

    /// <summary>Seconds. Where the game itself gets faster, these have to follow: other players' games refuse what comes sooner.</summary>
    const double fastestBlow = 1, fastestHeavyBlow = 10, shortestLife = 5, fastestLine = 1, fastestThing = 1;

    /// <summary>Seconds. For what takes long to build: so many changes are saved up by whoever tries out one after the other.</summary>
    public const double FastestChange = 0.5;
    const double changesSaved = 7;

    const double inaccuracy = 1, linesAtOnce = 5;

    readonly Dictionary<int, double> heardOf = [];
    readonly Dictionary<(int Whose, string What), double> dueAgain = [];
    readonly Queue<(double At, Vector3 Place)> ownPlaces = [];

    /// <summary>Saves the local player's position. Another player aims at where he saw him, which may be some seconds ago.</summary>
    public void Remember()
    {
        if (PlayerSpawner.instance?.localPlayerJoyPawn is { } pawn) ownPlaces.Enqueue((Net.ServiceTime, pawn.Object.Position));
        while (ownPlaces.TryPeek(out var oldest) && oldest.At < Net.ServiceTime - mostSecondsLate) ownPlaces.Dequeue();
    }

    /// <summary>
    /// Learns from a player's streamed states how late his messages are. The frequency of his calls is judged by his time, not by that
    /// of arrival.
    /// </summary>
    public void Hear(int player, double sentAt) =>
        heardOf[player] = Math.Min(Math.Max(sentAt, Math.Max(heardOf.GetValueOrDefault(player), Net.ServiceTime - mostSecondsLate)), Net.ServiceTime);

    /// <summary>Returns why a call is refused, or null if it is allowed.</summary>
    public string? WhyNot(RemoteCall call, NetView view)
    {
        if (call.Sender.IsLocal) return null;

        var found = RemoteMethods.Find(view, call.Name, call.Arguments);
        foreach (var rule in found.Select(one => one.Method.Rule).Distinct())
            if (WhyNot(rule, call, view) is { } reason) return reason;
        return found.Exists(one => one.Method.TakesLong) && IsTooSoon(call.Sender, 0, call.Name, FastestChange, changesSaved) ? "he changes all the time" : null;
    }

    string? WhyNot(Rule rule, RemoteCall call, NetView view) => (rule, call.Arguments) switch
    {
        (Rule.Free, _) => null,
        (Rule.Place, [string template, _, _, int[] views, int owner]) => WhyNotPlace(call.Sender, template, views, owner),
        (Rule.Remove, [int id]) => NetView.Find(id) is { } thing && thing.OwnerNumber != call.Sender.Number ? "it belongs to somebody else" : null,
        (Rule.Self, [int player]) => player == call.Sender.Number ? null : "he is somebody else",
        (Rule.Ride, _) => WhyNotRide(call),
        (Rule.Match, _) => WhyNotFight,
        (Rule.RideInMatch, _) => WhyNotFight ?? WhyNotRide(call),
        (Rule.Respawn, _) => WhyNotFight ?? BeginAnew(call.Sender),
        (Rule.Strike, [byte[] how]) => WhyNotFight ?? WhyNotStrike(call.Sender, view, how),
        (Rule.ChangeTeam, [int team]) => TeamPvPManager.Instance is { } match ? WhyNotChange(match, call.Sender, (TeamNumber)team) : "there are no teams",
        (Rule.TakeFood, [int pickup]) => WhyNotTake(call.Sender, pickup),
        (Rule.Chat, _) => IsTooSoon(call.Sender, 0, call.Name, fastestLine, linesAtOnce) ? "he floods the chat" : null,
        _ => $"it does not fit the rule {rule}",
    };

    /// <summary>Refuses deaths in quick succession, because other players score for each of them.</summary>
    public bool MayDie(NetPlayer player) => !IsTooSoon(player, 0, "death", shortestLife);

    static string? WhyNotFight => NetworkRoomInfo.IsStoryRoom ? "players do not fight here" : null;

    static string? WhyNotRide(RemoteCall call) =>
        NetView.Find(call.Arguments.OfType<int>().FirstOrDefault()) is { } view && view.OwnerNumber == call.Sender.Number && view.Object.Get<Dino>() is not null
            ? null : "he has no such dinosaur";

    string? WhyNotPlace(NetPlayer player, string template, int[] views, int owner)
    {
        if (views.Length == 0) return "it has no network view";
        if (owner != player.Number || views.Any(id => !NetView.BelongsTo(id, owner))) return "it belongs to somebody else";
        if (!NetInstantiateManager.instance!.IsKnown(template)) return "players do not place such things";
        bool isFood = Assets.Template(template)?.Get<Pickup>() is not null;
        if (isFood && !(player == Net.Master && NetworkRoomInfo.IsSurvivalRoom)) return "only the master of a survival room places food";
        int most = isFood ? mostFood : mostBodies;
        if (Net.Session.CountViews(owner, isFood) >= most) return "there are too many already";
        return IsTooSoon(player, 0, isFood ? "food" : "body", fastestThing, most) ? "he does nothing else" : null;
    }

    static string? WhyNotTake(NetPlayer player, int pickup)
    {
        if (!Net.IsMaster) return "the master decides that";
        if (SurvivalPlayer.All.FirstOrDefault(survivor => survivor.netView?.OwnerNumber == player.Number)?.BattleEntity is not { } taker) return "he is not there";
        return NetView.Find(pickup) is { } food && Vector3.Distance(food.Object.Position, taker.Position) > reach ? "he is too far away" : null;
    }

    string? WhyNotStrike(NetPlayer player, NetView view, byte[] how)
    {
        if (view.Object.Get<BattleEntity>() is not { IsInitialised: true } fighter) return "nobody knows what he fights with";

        int target;
        bool isTooSoon;
        if (AbilityPacket.Read(how) is { } cast)
        {
            if (cast.AbilitySlot >= fighter.Spells.Count || fighter.Spells[cast.AbilitySlot].Alive() is not { Level: > 0 } spell)
                return "his dinosaur has not learnt that";
            target = cast.TargetID;
            isTooSoon = IsTooSoon(player, view.ViewId, spell.Key, spell.Pause);
        }
        else if (BasicAttackPacket.Read(how) is { } blow)
        {
            target = blow.TargetID;
            isTooSoon = IsTooSoon(player, view.ViewId, "", fastestBlow) || blow.IsHeavy
                && IsTooSoon(player, view.ViewId, "heavy", fastestHeavyBlow, fastestHeavyBlow);
        }
        else return "it makes no sense";

        if (isTooSoon) return "nobody strikes so fast";
        // It is an attack on something else, whose own game decides.
        if (NetView.Find(target) is not { IsMine: true } hit || hit.Object.Get<BattleEntity>() is not { IsInitialised: true } own) return null;
        if (fighter.IsAlly(own)) return "they are on the same side";
        return ownPlaces.Select(then => then.Place).Append(own.Position).Any(place => Vector3.Distance(place, fighter.Position) < reach)
            ? null : "he is too far away";
    }

    string? WhyNotChange(TeamPvPManager match, NetPlayer player, TeamNumber team)
    {
        if (!Net.IsMaster) return "the master decides that";
        if (!match.CanChangeTeams(player) || team == player.GetTeam()) return "players change from the larger team to the smaller one, while a match runs";
        return IsTooSoon(player, 0, "team", match.changeTeamCooldownTime) ? "he has only just changed" : null;
    }

    /// <summary>After a respawn all cooldowns start again.</summary>
    string? BeginAnew(NetPlayer player)
    {
        if (IsTooSoon(player, 0, "respawn", shortestLife)) return null;

        foreach (var what in dueAgain.Keys.Where(what => NetView.BelongsTo(what.Whose, player.Number)).ToArray()) dueAgain.Remove(what);
        return null;
    }

    /// <summary>
    /// Returns true if the same action came before its time, measured by the sender's clock. Otherwise the action counts as done now. What
    /// he did before anything told his time may have been long ago.
    /// </summary>
    /// <param name="view">Of the thing that does it, or 0 for the player.</param>
    bool IsTooSoon(NetPlayer player, int view, string what, double seconds, double early = inaccuracy)
    {
        var turn = (view == 0 ? -player.Number : view, what);
        double now = heardOf.GetValueOrDefault(player.Number, Net.ServiceTime - mostSecondsLate), due = Math.Max(now, dueAgain.GetValueOrDefault(turn, now));
        if (due > now + early) return true;

        dueAgain[turn] = due + seconds;
        return false;
    }
}
