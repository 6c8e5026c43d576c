namespace PexloGames;

/// <summary>Makes solid objects transparent.</summary>
static class Dither
{
    const string keyword = "DITHERING_ON", amount = "_DitherAmount", inWay = "_DitherInWay";

    /// <summary>0 is solid. The value also applies to all objects below.</summary>
    /// <param name="onlyInWay">Only what stands between the camera and the player becomes transparent, and the rest stays solid.</param>
    public static void Set(SceneObject thing, float share, bool onlyInWay = false)
    {
        if (thing.Get<Renderer>() is { } renderer and not ParticleRenderer) Set(renderer, share, onlyInWay);
        for (int i = 0; i < thing.Children.Count; i++) Set(thing.Children[i], share, onlyInWay);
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

    /// <summary>True if so much of it has become transparent that the player looks past it.</summary>
    public static bool IsSeenThrough(Renderer renderer)
    {
        const float most = 0.5f;
        var materials = renderer.OwnMaterials;
        return materials.Count > 0 && materials[0].HasKeyword(keyword) && materials[0].Float(amount) > most;
    }

    /// <summary>The same for the place that the player clicks, because an animal may be solid beside the part that covers him.</summary>
    public static bool IsSeenThrough(SkinnedRenderer body, in Ray ray)
    {
        if (!IsSeenThrough(body) || body.OwnMaterials[0].Float(inWay) == 0) return IsSeenThrough(body);

        var place = ray.At(Skin.DistanceTo(body, ray) ?? Vector3.Distance(ray.From, body.Bounds.Centre));
        return GameCamera.Instance.Camera.Alive() is { } camera && SightGap.IsOpen(camera, place);
    }

    public static void End(SceneObject thing)
    {
        if (thing.Get<Renderer>() is { } renderer and not ParticleRenderer) End(renderer);
        for (int i = 0; i < thing.Children.Count; i++) End(thing.Children[i]);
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
