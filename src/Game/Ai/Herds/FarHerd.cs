namespace PexloGames;

/// <summary>Shows a herd from afar: simple grazing bodies without AI. They fade out when the real dinosaurs appear in their places.</summary>
public sealed class FarHerd : Component
{
    readonly List<(SceneObject Body, DinoMob.Member Of)> bodies = [];
    DinoMob herd = null!;
    SphereCollider range = null!;
    float shown;

    /// <summary>The place of this member's distant body, or null.</summary>
    public Vector3? PlaceOf(int member) => member < bodies.Count ? bodies[member].Body.Position : null;

    protected override void OnStarted() => (herd, range) = (Object.Get<DinoMob>()!, Object.Get<SphereCollider>()!);

    protected override void Tick()
    {
        float share = NetworkRoomInfo.IsStoryRoom && herd.Enabled ? HerdHaze.At(range) : 0;
        if (share == shown) return;

        if (shown == 0) Gather();
        shown = share;
        foreach (var (body, _) in bodies)
        {
            body.ActiveSelf = share > 0;
            if (share is > 0 and < 1) Dither.Set(body, 1 - share);
            else Dither.End(body);
        }
    }

    /// <summary>Creates the bodies from the herd's present members, which may have changed since the last time.</summary>
    void Gather()
    {
        for (int i = 0; i < herd.m_totalDinos; i++)
        {
            var member = herd.GetMember(i);
            if (i == bodies.Count) bodies.Add((NewBody(member), member));
            else if (bodies[i].Of != member)
            {
                Objects.Destroy(bodies[i].Body);
                bodies[i] = (NewBody(member), member);
            }
        }
    }

    SceneObject NewBody(DinoMob.Member member)
    {
        var kind = member.Species;
        var body = new SceneObject("Far " + kind.species) { ActiveSelf = false, Layer = (int)Layers.Horse };
        var model = body.Add<Model>();
        (model.mesh, model.hidden) = (kind.prefab.Original!.Get<Model>()!.mesh, ["Saddle"]);
        var animator = body.Add<Animator>();
        (animator.model, animator.controller) = (model.mesh, Assets.Load<AnimatorController>("animation/Dinosaur"));
        body.SetParent(Object, keepWorldPlace: false);
        (body.Position, body.Rotation) = (herd.GetRandomSpawnPoint(), Turn.Yaw(Chance.Range(0, 360)));
        body.ActiveSelf = true;
        int age = Math.Clamp(herd.EvolutionAt(member.Level), 1, 3);
        for (int i = 1; i <= 3; i++) body.Find("Evolution" + i)?.ActiveSelf = i == age;
        animator.SetBool("eating", Chance.Value < 0.5f);
        return body;
    }
}
