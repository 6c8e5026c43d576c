namespace PexloGames;

/// <summary>Creates splashes around animals that wade through the water of a scene.</summary>
public sealed class SplashEffectSpawner : Component
{
    const float depth = 100, deepest = 3, secondsToRear = 0.1f, secondsShown = 1;

    public Template? splashEffect;

    /// <summary>The splash of a running animal.</summary>
    public Template? splashEffectBig;

    readonly List<Bounds> waterBoundsList = [];

    /// <summary>The box around a brook consists mostly of dry land, so its surface counts.</summary>
    readonly List<Collider> brooks = [];
    SceneObject? splashEffectParent;

    /// <summary>Returns whether the animal stands in water. If it moves there, a splash appears.</summary>
    public bool InWater(AnimalMovementSounds animal)
    {
        var place = animal.Object.Position;
        foreach (var water in waterBoundsList)
        {
            if (!water.Contains(place)) continue;
            if (animal.CanSpawnSplash()) Splash(animal, place with { Y = water.Max.Y });
            return true;
        }
        foreach (var brook in brooks)
        {
            if (!brook.IsAlive || !brook.Ray(place + Vector3.UnitY * deepest, -Vector3.UnitY, out var surface, deepest)) continue;
            if (animal.CanSpawnSplash()) Splash(animal, surface.Point);
            return true;
        }
        return false;
    }

    protected override void OnStarted()
    {
        foreach (var water in TagUtility.FindGameObjectsWithTag(Tags.Water))
            if (water.Get<River>() is not null)
            {
                if (water.Get<Collider>() is { } surface) brooks.Add(surface);
            }
            else if (water.Get<Renderer>() is { Bounds: var bounds })
                waterBoundsList.Add(Bounds.Around(bounds.Centre - Vector3.UnitY * depth / 2, bounds.Size with { Y = depth }));
    }

    void Splash(AnimalMovementSounds animal, Vector3 at)
    {
        var effect = animal.IsRunning() ? splashEffectBig : splashEffect;
        var ahead = animal.Object.Forward;
        Splash(animal, effect, at + ahead * animal.FrontSplashOffset);
        animal.After(Wait.Seconds(secondsToRear), () => Splash(animal, effect, at - ahead * animal.RearSplashOffset));
    }

    void Splash(AnimalMovementSounds animal, Template? effect, Vector3 at)
    {
        if (effect is null) return;

        splashEffectParent = splashEffectParent.Alive() ?? new SceneObject("SplashParent");
        Objects.Destroy(Objects.Leave(animal.Object, effect, at, under: splashEffectParent), secondsShown);
    }
}
