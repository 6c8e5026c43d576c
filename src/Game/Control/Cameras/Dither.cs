namespace PexloGames;

/// <summary>Makes solid objects transparent.</summary>
static class Dither
{
    const string keyword = "DITHERING_ON", amount = "_DitherAmount", inWay = "_DitherInWay";

    /// <summary>0 is solid. The value also applies to all objects below, but for animals, such as those in the pen: they are no part of it.</summary>
    /// <param name="onlyInWay">Only what stands between the camera and the player becomes transparent, and the rest stays solid.</param>
    public static void Set(SceneObject thing, float share, bool onlyInWay = false)
    {
        if (thing.Get<Renderer>() is { } renderer and not ParticleRenderer) Set(renderer, share, onlyInWay);
        for (int i = 0; i < thing.Children.Count; i++)
            if (thing.Children[i].Get<Dino>() is null) Set(thing.Children[i], share, onlyInWay);
    }

    public static void Set(Renderer renderer, float share, bool onlyInWay = false)
    {
        var materials = renderer.OwnMaterials;
        for (int i = 0; i < materials.Count; i++)
        {
            materials[i].SetKeyword(keyword, true);
            materials[i].Set(amount, share);
            materials[i].Set(inWay, onlyInWay ? 1f : 0f);
        }
    }

    /// <summary>Lets a thing that is about to be destroyed disappear softly, because the player may stand before it.</summary>
    public static IEnumerator<Wait> Vanish(SceneObject thing, float inSeconds)
    {
        const float secondsToFade = 1.5f;

        yield return Wait.Seconds(inSeconds - secondsToFade);
        for (float faded = 0; ; faded += Time.Delta)
        {
            Set(thing, MathF.Min(1, faded / secondsToFade));
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Lets somebody come softly where the player may be looking.</summary>
    public static IEnumerator<Wait> Appear(SceneObject body)
    {
        const float secondsToCome = 1.5f;

        for (float left = secondsToCome; left > 0 && body.IsAlive; left -= Time.Delta)
        {
            Set(body, left / secondsToCome);
            yield return Wait.NextFrame;
        }
        if (body.IsAlive) End(body);
    }

    /// <summary>How much of somebody has vanished, from 0 to 1.</summary>
    public static float ShareOf(SceneObject body) =>
        body.GetBelow<SkinnedRenderer>()?.OwnMaterials is [var skin, ..] && skin.HasKeyword(keyword) ? skin.Float(amount) : 0;

    /// <summary>True if so much of it has become transparent that the player looks past it.</summary>
    public static bool IsSeenThrough(Renderer renderer)
    {
        const float most = 0.5f;
        var materials = renderer.OwnMaterials;
        return materials.Count > 0 && materials[0].HasKeyword(keyword) && materials[0].Float(amount) > most;
    }

    /// <summary>
    /// The same for the place where a ray meets a thing: an animal may be solid beside the part that covers the player, and what is built opens
    /// only before him.
    /// </summary>
    public static bool IsSeenThrough(Collider thing, in Ray ray) =>
        thing.Object.GetAbove<Dino>() is { dinoMeshRenderer: { } body } ? IsSeenThrough(body, ray)
        : SightGap.IsBuilt(thing.Object) && thing.Ray(ray.From, ray.Direction, out var hit) && IsOpen(hit.Point);

    static bool IsSeenThrough(SkinnedRenderer body, in Ray ray) => IsSeenThrough(body)
        && (body.OwnMaterials[0].Float(inWay) == 0 || IsOpen(ray.At(Skin.DistanceTo(body, ray) ?? Vector3.Distance(ray.From, body.Bounds.Centre))));

    /// <summary>Nothing opens for another camera, such as the one above the base.</summary>
    static bool IsOpen(Vector3 place) => GameCamera.Instance is { IsActive: true } view && view.Camera.Alive() is { } camera && SightGap.IsOpen(camera, place);

    public static void End(SceneObject thing)
    {
        if (thing.Get<Renderer>() is { } renderer and not ParticleRenderer) End(renderer);
        for (int i = 0; i < thing.Children.Count; i++)
            if (thing.Children[i].Get<Dino>() is null) End(thing.Children[i]);
    }

    public static void End(Renderer renderer)
    {
        foreach (var material in renderer.OwnMaterials)
        {
            material.SetKeyword(keyword, false);
            if (material.Has(amount)) material.Set(amount, 0f);
        }
    }
}
