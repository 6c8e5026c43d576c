namespace PexloGames;

/// <summary>Makes solid objects transparent.</summary>
static class Dither
{
    const string keyword = "DITHERING_ON", amount = "_DitherAmount", inWay = "_DitherInWay";
    const float half = 0.5f;

    /// <summary>
    /// Lets the player look past a thing that stands in his way, and all below it, but for animals, such as those in the pen: they are no part of it.
    /// This and the next two have to be said anew whenever an <see cref="IClearsPicture"/> is asked.
    /// </summary>
    /// <param name="onlyInWay">Only what stands between the camera and the player becomes transparent, and the rest stays solid.</param>
    public static void GiveWay(SceneObject thing, float share = 1, bool onlyInWay = false) => Fading.Of(thing).GiveWay(share, onlyInWay ? 0 : share);

    /// <summary>The same for somebody who is not to be seen until something is over, wherever he stands.</summary>
    /// <param name="atOnce">Nobody may see him go.</param>
    public static void Hide(SceneObject body, bool atOnce = false) => Fading.Of(body).Hide(atOnce);

    /// <summary>The same for somebody who has to be seen now, whoever else wants to look past him, or past what carries him.</summary>
    public static void StayWhole(SceneObject thing) => Fading.Of(thing).StayWhole();

    /// <summary>Tells how much of a thing is not there, from 0 to 1, because it comes or goes. That lasts until it is told otherwise.</summary>
    public static void Set(SceneObject thing, float share)
    {
        Fading.Of(thing).Absent = share;
        Paint(thing);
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

    /// <summary>True if somebody is just coming or going, and hardly there. The player is not offered then what he could do with him.</summary>
    public static bool IsAbsent(SceneObject body) => body.Get<Fading>() is { Absent: > half };

    /// <summary>True if hardly anything of somebody is to be seen, wherever he stands. His name would hang over nothing.</summary>
    public static bool HasVanished(SceneObject body) => body.Get<Fading>() is { Shown.Beside: > half };

    /// <summary>How much of somebody has vanished, from 0 to 1.</summary>
    public static float ShareOf(SceneObject body) =>
        body.GetBelow<SkinnedRenderer>()?.OwnMaterials is [var skin, ..] && skin.HasKeyword(keyword) ? skin.Float(amount) : 0;

    /// <summary>True if so much of it has become transparent that the player looks past it.</summary>
    public static bool IsSeenThrough(Renderer renderer)
    {
        var materials = renderer.OwnMaterials;
        return materials.Count > 0 && materials[0].HasKeyword(keyword) && materials[0].Float(amount) > half;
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

    /// <summary>Brings its look up to date. To be called for what hangs somewhere else now, and for a copy: what it was a part of may have vanished.</summary>
    public static void Paint(SceneObject thing)
    {
        var around = (Share: 0f, Beside: 0f);
        for (var one = thing; one.Get<Dino>() is null && one.Get<Fading>() is not { StaysWhole: true } && one.Parent is { } above; one = above)
            around = Stronger(around, above);
        Paint(thing, around);
    }

    static void Paint(SceneObject thing, (float Share, float Beside) around)
    {
        var shown = Stronger(thing.Get<Fading>() is { StaysWhole: true } ? default : around, thing);
        if (thing.Get<Renderer>() is not ParticleRenderer and { OwnMaterials: var skin })
            for (int i = 0; i < skin.Count; i++) // foreach would cost memory in each frame
            {
                var material = skin[i];
                material.SetKeyword(keyword, shown.Share > 0);
                if (shown.Share > 0 || material.Has(amount)) material.Set(amount, shown.Share);
                if (shown.Share > 0) material.Set(inWay, 1 - shown.Beside / shown.Share);
            }
        for (int i = 0; i < thing.Children.Count; i++)
            if (thing.Children[i].Get<Dino>() is null) Paint(thing.Children[i], shown);
    }

    static (float Share, float Beside) Stronger((float Share, float Beside) around, SceneObject thing) =>
        thing.Get<Fading>()?.Shown is { } own ? (MathF.Max(own.Share, around.Share), MathF.Max(own.Beside, around.Beside)) : around;
}
