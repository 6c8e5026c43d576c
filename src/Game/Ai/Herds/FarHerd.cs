namespace PexloGames;

/// <summary>
/// Shows a herd from afar: simple grazing bodies without AI. A real dinosaur takes the place of each when the player comes near, and leaves
/// it there when he goes. Both are too far away then for anybody to see the change.
/// </summary>
public sealed class FarHerd : Component
{
    readonly List<(SceneObject Body, DinoMob.Member Of)> bodies = [];
    DinoMob herd = null!;
    bool grazes;

    /// <summary>Hides a member's distant body and returns its place, or null if it is not to be seen.</summary>
    public (Vector3 Position, Quaternion Rotation)? GiveWay(int member)
    {
        if (member >= bodies.Count || bodies[member].Body.Alive() is not { ActiveSelf: true } body) return null;

        body.ActiveSelf = false;
        return (body.Position, body.Rotation);
    }

    /// <summary>
    /// Puts the distant bodies where the real members have been, unless one has followed somebody far away, or stands in another, as they do for a
    /// moment when they pass each other.
    /// </summary>
    public void TakeOver(List<Dino> members)
    {
        Gather();
        float farthest = Object.Get<SphereCollider>()!.radius / 2;
        for (int i = 0; i < Math.Min(members.Count, bodies.Count); i++)
            if (members[i].Alive() is { } dino && Vector3.Distance(dino.Object.Position, Object.Position) < farthest)
                (bodies[i].Body.Position, bodies[i].Body.Rotation) = (dino.Object.Position, dino.Object.Rotation);
        foreach (var (i, (body, of)) in bodies.Index()) (body.Position, body.Rotation) = herd.FindPlace(RoomFor(of, i), (body.Position, body.Rotation));
    }

    protected override void OnCreated() => herd = Object.Get<DinoMob>()!;

    protected override void Tick()
    {
        bool exists = NetworkRoomInfo.IsStoryRoom && herd.Enabled, nowGrazes = exists && !herd.IsNear;
        if (nowGrazes && !grazes) Gather();
        if (nowGrazes != grazes && (nowGrazes || !exists))
            foreach (var (body, _) in bodies) body.ActiveSelf = nowGrazes;
        grazes = nowGrazes;
    }

    /// <summary>Creates the bodies from the herd's present members, which may have changed since the last time.</summary>
    void Gather()
    {
        for (int i = 0; i < herd.m_totalDinos; i++)
        {
            var member = herd.GetMember(i);
            if (i == bodies.Count) bodies.Add((NewBody(member, i), member));
            else if (bodies[i].Of != member)
            {
                Objects.Destroy(bodies[i].Body);
                bodies[i] = (NewBody(member, i), member);
            }
        }
    }

    /// <summary>Beside the others.</summary>
    StandingRoom RoomFor(DinoMob.Member member, int place) => new(StandingRoom.BodyOf(member.Species),
        bodies.Where((_, i) => i != place).Select(static one => StandingRoom.BodyOf(one.Of.Species).At(one.Body.Position, one.Body.Forward)));

    SceneObject NewBody(DinoMob.Member member, int place)
    {
        var kind = member.Species;
        var body = new SceneObject("Far " + kind.species) { ActiveSelf = false, Layer = (int)Layers.Horse };
        var model = body.Add<Model>();
        model.mesh = kind.prefab.Original!.Get<Model>()!.mesh;
        model.hidden = ["Saddle"];
        var animator = body.Add<Animator>();
        animator.model = model.mesh;
        animator.controller = Assets.Load<AnimatorController>("animation/Dinosaur");
        animator.keepsState = true;
        body.SetParent(Object, keepWorldPlace: false);
        (body.Position, body.Rotation) = herd.FindPlace(RoomFor(member, place));
        body.ActiveSelf = true;
        int age = Math.Clamp(herd.EvolutionAt(member.Level), 1, 3);
        for (int i = 1; i <= 3; i++) body.Find("Evolution" + i)?.ActiveSelf = i == age;
        animator.SetBool("eating", Chance.Value < 0.5f);
        body.ActiveSelf = grazes; // the herd may be near, or about to be sent away
        return body;
    }
}
