namespace PexloGames;

/// <summary>Tells whoever sets out on a long way on foot that his dinosaur is faster: once, and only if he can have one there.</summary>
public sealed class LongWalk : Component
{
    const float leastDistance = 70, secondsBeforeWord = 5, walkingSpeed = 1;

    DrawNavPath way = null!;
    float walked;

    protected override void OnCreated() => way = Object.Get<DrawNavPath>()!;

    protected override void Tick()
    {
        walked = IsOnLongWay ? walked + Time.Delta : 0;
        if (walked < secondsBeforeWord || !PlayerScreen.IsPlayerFree || !Attention.IsTurnOf(Importance.Lesson) || Advice is not { } words) return;

        Enabled = false;
        Tell.News(words, static () => Game.LocalRider is { MountedDino: null, followingDino: null });
    }

    /// <summary>Where he should sneak he goes on foot, and before a fight he has been told.</summary>
    bool IsOnLongWay =>
        StoryPlay.GoesOn && way.IsDrawing && way.Target is { } goal && Game.LocalRider is { MountedDino: null, followingDino: null } walker
            && walker.joyPawn.Speed > walkingSpeed && Vector3.Distance(walker.Object.Position, goal.Position) > leastDistance
            && OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest is not (SneakQuest or BattleQuest { IsTold: true });

    static string? Advice => OwnMount.Place switch
    {
        MountIs.Here => OwnMount.WayToSaddle,
        MountIs.Outside => "Your dinosaur is faster than your feet. Call it with {Mount}",
        MountIs.AtHome => "Your dinosaur is faster than your feet. Press {Mount} twice to ride it",
        _ => null,
    };
}
