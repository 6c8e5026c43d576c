using PexloGames.Abilities;
using Rooms;

namespace PexloGames;

/// <summary>
/// Decides which remote calls of other players are allowed. That depends on the mode of the room, on who owns the object, and on range
/// and frequency of attacks. What the game allows it asks the game, and it judges by the time and the place that a player has told: over a bad
/// connection much arrives late and all at once.
/// </summary>
sealed class FairPlay
{
    /// <summary>The network views that one player may have here: a rider has two, and the last dinosaur may still be there with the next one.</summary>
    const int mostBodies = 8;

    /// <summary>The longest distance of an attack. It includes the range itself and the error with which players see each other's positions.</summary>
    const float reach = 45;

    /// <summary>Seconds. For what only this guard limits. Who sends such things waits as long by himself.</summary>
    public const double FastestLine = 1, FastestChange = 0.5;
    const double fastestThing = 1;

    /// <summary>So many lines may be sent at once, and so many seconds of changes are saved up by whoever tries out one after the other.</summary>
    public const int LinesAtOnce = 5;
    const double changesSaved = 7;

    const double inaccuracy = 1;

    /// <summary>The reason for dropping what has only come too late.</summary>
    public const string NobodysFault = "";

    const string food = "food";

    readonly Dictionary<int, ToldTime> told = [];

    /// <summary>For each player the time at which he was where this game has seen him last. None after a respawn until he is seen.</summary>
    readonly Dictionary<int, double> seenAt = [];
    readonly Dictionary<(int Whose, string What), double> dueAgain = [];
    readonly Dictionary<int, MostStamina> stamina = [];
    readonly Queue<(double At, Vector3 Place)> ownPlaces = [];

    /// <summary>For each player when he was last no friend.</summary>
    readonly Dictionary<int, double> enemyAt = [];

    /// <summary>Seconds. A defeat takes as long as its film, but the next match, or a change of sides, can cut one short.</summary>
    static double ShortestLife => CutsceneSequenceManager.SecondsOfDefeat;
    static double LivesSaved => NetworkRoomInfo.IsTeamPvPRoom ? 2 * ShortestLife + inaccuracy : inaccuracy;

    /// <summary>Saves the local player's position and enemies. Another player aims at whom he saw, where he saw him, which may be some seconds ago.</summary>
    public void Remember()
    {
        if (NetworkRoomInfo.IsTeamPvPRoom)
            foreach (var player in Net.Players)
                if (player.GetTeam() != Net.LocalPlayer.GetTeam()) enemyAt[player.Number] = Net.ServiceTime;
        if (PlayerSpawner.instance?.localPlayerJoyPawn is { } pawn) ownPlaces.Enqueue((Net.ServiceTime, pawn.Object.Position));
        while (ownPlaces.TryPeek(out var oldest) && oldest.At < Net.ServiceTime - Net.SecondsOfPatience) ownPlaces.Dequeue();
    }

    /// <summary>A player's state has come.</summary>
    public double See(int player, double sentAt) => seenAt[player] = Hear(player, sentAt);

    /// <summary>Everything is judged by the time at which he did it, as he says, and not by that of arrival.</summary>
    public double Hear(int player, double sentAt) => TimeOf(player).Hear(sentAt);

    ToldTime TimeOf(int player) => told.TryGetValue(player, out var known) ? known : told[player] = new();

    /// <summary>Returns why a call is refused, or null if it is allowed.</summary>
    public string? WhyNot(RemoteCall call, NetView view)
    {
        if (call.Sender.IsLocal)
        {
            if (call is { Name: nameof(BattleEntity.AttackAbilityCastRPC), Arguments: [byte[] how] }) RewardTarget(BasicAttackPacket.Read(how));
            return null;
        }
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
        (Rule.RideInMatch, _) => WhyNotFight ?? WhyNotRide(call) ?? BeginInSaddle(call),
        (Rule.Respawn, _) => WhyNotFight ?? BeginAnew(call.Sender),
        (Rule.Strike, [byte[] how]) => WhyNotFight ?? WhyNotStrike(call.Sender, view, how),
        (Rule.TakeFood, [int pickup]) => WhyNotTake(call.Sender, pickup),
        (Rule.Chat, _) => IsTooSoon(call.Sender, 0, call.Name, FastestLine, LinesAtOnce + inaccuracy) ? "he floods the chat" : null,
        _ => $"it does not fit the rule {rule}",
    };

    /// <summary>Refuses deaths in quick succession, because other players score for each of them.</summary>
    public bool MayDie(NetPlayer player) => !IsTooSoon(player, 0, "death", ShortestLife, LivesSaved);

    public bool MayChangeTeam(NetPlayer player, double pause) => player.IsLocal || !IsTooSoon(player, 0, "team", pause);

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
        int most = isFood ? 2 * PickupSpawner.Instance!.maxPickups : mostBodies;
        if (Net.Session.CountViews(owner, isFood) >= most) return "there are too many already";
        return IsTooSoon(player, 0, isFood ? food : "body", fastestThing, most) ? "he does nothing else" : null;
    }

    /// <summary>Each new master lays out everything anew, however often the players take turns.</summary>
    public void ExpectFood()
    {
        foreach (var what in dueAgain.Keys.Where(static what => what.What == food).ToArray()) dueAgain.Remove(what);
    }

    string? WhyNotTake(NetPlayer player, int pickup)
    {
        var survivors = SurvivalPlayer.All.Where(survivor => survivor.netView?.OwnerNumber == player.Number).Select(static survivor => survivor.BattleEntity);
        if (survivors.FirstOrDefault(static fighter => fighter is { Owner: { } rider } && rider.CurrentBattleEntity == fighter) is not { } taker) return "he is not there";
        return NetView.Find(pickup) is { } found ? WhyNotReach(player, taker, [found.Object.Position]) : null;
    }

    string? WhyNotStrike(NetPlayer player, NetView view, byte[] how)
    {
        if (view.Object.Get<BattleEntity>() is not { IsInitialised: true } fighter) return NobodysFault; // what he fights with is still to come

        int target;
        bool isTooSoon;
        if (AbilityPacket.Read(how) is { } cast)
        {
            if (cast.AbilitySlot >= fighter.Spells.Count || fighter.Spells[cast.AbilitySlot].Alive() is not { Level: > 0 } spell)
                return "his dinosaur has not learnt that";
            target = cast.TargetID;
            var blocks = fighter.AsBlockable;
            // A deed of his own may break off a block, and the next one of the chain follows at once.
            if (spell is Block && blocks.GetBlockCount() > 0 && !blocks.HasSpentAllBlocks()) dueAgain.Remove((view.ViewId, spell.Key));
            isTooSoon = IsTooSoon(player, view.ViewId, spell.Key, spell.Pause);
        }
        else if (BasicAttackPacket.Read(how) is { } blow)
        {
            target = blow.TargetID;
            float pause = fighter.BasicAttack!.Pause;
            isTooSoon = IsTooSoon(player, view.ViewId, "", pause, inaccuracy + 2 * pause); // a blow may break off, and the next one follows at once
            double now = TimeOf(player.Number).Latest;
            if (!isTooSoon && blow.IsHeavy && !StaminaOf(view).Pay(fighter, BasicAttack.CostOf(isHeavy: true), now)) return "nobody has so much stamina";
        }
        else return "it makes no sense";

        if (isTooSoon) return "nobody strikes so fast";
        RewardTarget(BasicAttackPacket.Read(how));
        // It is an attack on something else, whose own game decides.
        if (NetView.Find(target) is not { IsMine: true } hit || hit.Object.Get<BattleEntity>() is not { IsInitialised: true } own) return null;
        if (fighter.IsAlly(own)) return WasEnemy(player) ? NobodysFault : "they are on the same side";
        return WhyNotReach(player, fighter, ownPlaces.Select(static then => then.Place).Append(own.Position));
    }

    /// <summary>Perhaps he has not heard yet that one of them has changed sides.</summary>
    bool WasEnemy(NetPlayer player) => enemyAt.TryGetValue(player.Number, out double at) && Net.ServiceTime < at + Net.SecondsOfPatience;

    /// <summary>
    /// On a busy line deeds come through but places are left out, so he may have moved on since he was seen, or have begun anew at one of the
    /// starting places.
    /// </summary>
    string? WhyNotReach(NetPlayer player, BattleEntity fighter, IEnumerable<Vector3> places)
    {
        var time = TimeOf(player.Number);
        bool isSeen = seenAt.TryGetValue(player.Number, out double at);
        double unseenFor = Math.Min(Net.SecondsUntilLost, time.Latest - Math.Max(time.HeldSince, at));
        var starts = isSeen ? [] : Objects.All<PlayerSpawnPoint>().Select(static start => start.Object.Position);
        Vector3[] his = [fighter.Position, .. starts];
        float distance = places.Min(place => his.Min(from => Vector3.Distance(place, from)));
        return distance < reach + fighter.TopSpeed * unseenFor ? null : $"he is {distance:0} m away";
    }

    MostStamina StaminaOf(NetView view) => stamina.TryGetValue(view.ViewId, out var known) ? known : stamina[view.ViewId] = new();

    void RewardTarget(BasicAttackPacket? blow)
    {
        if (blow is { } attack && NetView.Find(attack.TargetID) is { IsMine: false } target && target.Object.Get<BattleEntity>() is { IsInitialised: true } fighter)
            StaminaOf(target).Reward(fighter);
    }

    string? BeginInSaddle(RemoteCall call)
    {
        if (NetView.Find(call.Arguments.OfType<int>().First()) is { } mount) StaminaOf(mount).BeginAnew();
        return null;
    }

    /// <summary>After a respawn all cooldowns start again.</summary>
    string? BeginAnew(NetPlayer player)
    {
        seenAt.Remove(player.Number);
        if (IsTooSoon(player, 0, "respawn", ShortestLife, LivesSaved)) return null;

        foreach (int fighter in stamina.Keys.Where(fighter => NetView.BelongsTo(fighter, player.Number))) stamina[fighter].BeginAnew();
        foreach (var what in dueAgain.Keys.Where(what => NetView.BelongsTo(what.Whose, player.Number)).ToArray()) dueAgain.Remove(what);
        return null;
    }

    /// <summary>
    /// Returns true if the same action came before its time, measured by the sender's clock. Otherwise the action counts as done now.
    /// </summary>
    /// <param name="view">Of the thing that does it, or 0 for the player.</param>
    bool IsTooSoon(NetPlayer player, int view, string what, double seconds, double early = inaccuracy)
    {
        var turn = (view == 0 ? -player.Number : view, what);
        double now = player.IsLocal ? Net.ServiceTime : TimeOf(player.Number).Latest, due = Math.Max(now, dueAgain.GetValueOrDefault(turn, now));
        if (due > now + early) return true;

        dueAgain[turn] = due + seconds;
        return false;
    }
}
