namespace PexloGames;

/// <summary>Makes solid objects transparent.</summary>
static class Dither
{
    const string keyword = "DITHERING_ON", amount = "_DitherAmount", inWay = "_DitherInWay";
    const float half = 0.5f;

    /// <summary>What is not solid, and the frame in which that was last found to be right.</summary>
    static readonly PerGame<Dictionary<Renderer, long>> transparent = new(static () => []);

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
    public static float ShareOf(SceneObject body) => body.Get<Fading>()?.Shown.Share ?? 0;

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

    /// <summary>
    /// Brings up to date whatever has vanished with something of which it is no part any more: who has got off, or was thrown off, hangs somewhere else.
    /// </summary>
    public static void PaintWhoLeft()
    {
        foreach (var (renderer, paintedAt) in transparent.Value)
            if (!renderer.IsAlive) transparent.Value.Remove(renderer);
            else if (paintedAt != Time.Frame) Paint(renderer, ShownAt(renderer.Object));
    }

    /// <summary>Brings its look up to date. To be called for a copy: what was copied may have vanished.</summary>
    public static void Paint(SceneObject thing) => Paint(thing, ShownAt(thing));

    static void Paint(SceneObject thing, (float Share, float Beside) around)
    {
        var shown = Stronger(thing.Get<Fading>() is { StaysWhole: true } ? default : around, thing);
        if (thing.Get<Renderer>() is { } renderer and not ParticleRenderer) Paint(renderer, shown);
        for (int i = 0; i < thing.Children.Count; i++)
            if (thing.Children[i].Get<Dino>() is null) Paint(thing.Children[i], shown);
    }

    static void Paint(Renderer renderer, (float Share, float Beside) shown)
    {
        bool isSolid = shown.Share == 0;
        if (isSolid) transparent.Value.Remove(renderer);
        else transparent.Value[renderer] = Time.Frame;
        var skin = renderer.OwnMaterials;
        for (int i = 0; i < skin.Count; i++) // foreach would cost memory in each frame
        {
            skin[i].SetKeyword(keyword, !isSolid);
            if (!isSolid || skin[i].Has(amount)) skin[i].Set(amount, shown.Share);
            if (!isSolid) skin[i].Set(inWay, 1 - shown.Beside / shown.Share);
        }
    }

    /// <summary>How much of a thing has vanished, with what carries it too.</summary>
    static (float Share, float Beside) ShownAt(SceneObject thing)
    {
        var shown = Stronger(default, thing);
        for (var one = thing; one.Get<Dino>() is null && one.Get<Fading>() is not { StaysWhole: true } && one.Parent is { } above; one = above)
            shown = Stronger(shown, above);
        return shown;
    }

    static (float Share, float Beside) Stronger((float Share, float Beside) around, SceneObject thing) =>
        thing.Get<Fading>()?.Shown is { } own ? (MathF.Max(own.Share, around.Share), MathF.Max(own.Beside, around.Beside)) : around;
}
