namespace PexloGames;

/// <summary>A herd as one sees it from afar: bodies that graze and think nothing. They fade while its dinosaurs come out of the haze in their places.</summary>
public sealed class FarHerd : Component
{
    readonly List<SceneObject> bodies = [];
    DinoMob herd = null!;
    SphereCollider range = null!;
    float shown;

    /// <summary>Where the next of so many stands, if there is one.</summary>
    public Vector3? PlaceOf(int member) => member < bodies.Count ? bodies[member].Position : null;

    protected override void OnStarted() => (herd, range) = (Object.Get<DinoMob>()!, Object.Get<SphereCollider>()!);

    protected override void Tick()
    {
        float share = NetworkRoomInfo.IsStoryRoom && herd.Enabled ? HerdHaze.At(range) : 0;
        if (share == shown) return;

        while (bodies.Count < herd.m_totalDinos) bodies.Add(NewBody());
        shown = share;
        foreach (var body in bodies)
        {
            body.ActiveSelf = share > 0;
            if (share is > 0 and < 1) Dither.Set(body, 1 - share);
            else Dither.End(body);
        }
    }

    SceneObject NewBody()
    {
        var kind = CharacterDataContainer.GetCharacterData((int)herd.dinoIdsToSpawn[Chance.Range(0, herd.dinoIdsToSpawn.Length)]);
        var body = new SceneObject("Far " + kind.species) { ActiveSelf = false, Layer = (int)Layers.Horse };
        var model = body.Add<Model>();
        (model.mesh, model.hidden) = (kind.prefab.Original!.Get<Model>()!.mesh, ["Saddle"]);
        var animator = body.Add<Animator>();
        (animator.model, animator.controller) = (model.mesh, Assets.Load<AnimatorController>("animation/Dinosaur"));
        body.SetParent(Object, keepWorldPlace: false);
        (body.Position, body.Rotation) = (herd.GetRandomSpawnPoint(), Turn.Yaw(Chance.Range(0, 360)));
        body.ActiveSelf = true;
        int age = Math.Clamp(herd.EvolutionAt(herd.UseLevel ? (int)herd.levelRange.X : StrengthCalculator.CalculateLevelFromStrength(herd.strengthRange.X, kind.strengthIndex)), 1, 3);
        for (int i = 1; i <= 3; i++) body.Find("Evolution" + i)?.ActiveSelf = i == age;
        animator.SetBool("eating", Chance.Value < 0.5f);
        return body;
    }
}
