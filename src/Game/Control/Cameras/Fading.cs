namespace PexloGames;

/// <summary>Has something to show to the player, and needs the place of whoever stands before it.</summary>
interface IClearsPicture
{
    /// <summary>Called in each frame, and again for the first picture of a new view: lets everybody give way who is in the way now.</summary>
    void ClearPicture(SceneObject eye, bool isNewView);
}

/// <summary>
/// How much of a thing is to be seen. It has one transparency, and many may want to look past it: the strongest wish counts. Nobody has to take his
/// wish back: when nobody has had one for a while, the thing comes back, once.
/// </summary>
sealed class Fading : Component
{
    const float secondsToVanish = 0.25f;

    /// <summary>Whoever lives moves: between neck, saddle and tail the camera is in the open for a moment, and he would flash up there.</summary>
    const double secondsToComeBack = 0.7;

    (float Share, float Beside, bool IsHidden, bool IsSudden, bool StaysWhole) wish;
    (float Share, float Beside) given;
    double inWayAt = double.NegativeInfinity;

    /// <summary>How much of it is not there, whoever wants to look past it: it is just coming or going.</summary>
    public float Absent { get; set; }

    /// <summary>How much of it has vanished where it stands in the way, and beside that.</summary>
    public (float Share, float Beside) Shown => (MathF.Max(given.Share, Absent), MathF.Max(given.Beside, Absent));

    /// <summary>True if whatever carries it may vanish without it.</summary>
    public bool StaysWhole => wish.StaysWhole;

    public static Fading Of(SceneObject thing) => thing.Get<Fading>() ?? thing.Add<Fading>();

    public void GiveWay(float share, float beside) => wish = wish with { Share = MathF.Max(wish.Share, share), Beside = MathF.Max(wish.Beside, beside) };

    public void Hide(bool atOnce) => wish = wish with { Share = 1, Beside = 1, IsHidden = true, IsSudden = wish.IsSudden || atOnce };

    public void StayWhole() => wish.StaysWhole = true;

    /// <summary>One step of everything that gives way to this camera, or comes back.</summary>
    /// <param name="isNewView">In the first picture of a new view all has happened already.</param>
    public static void Step(SceneObject eye, bool isNewView)
    {
        foreach (var one in Objects.All<Fading>()) one.wish = default;
        foreach (var one in Objects.All<IClearsPicture>())
            if (one is Component { IsActive: true }) one.ClearPicture(eye, isNewView);
        foreach (var one in Objects.All<Fading>()) one.Follow(isNewView);
        Dither.PaintWhoLeft();
    }

    /// <summary>Another camera shows the world, and nobody is in its way.</summary>
    public static void ShowAll()
    {
        foreach (var one in Objects.All<Fading>())
        {
            one.wish = default;
            one.Follow(atOnce: true);
        }
    }

    void Follow(bool atOnce)
    {
        float was = given.Share;
        var wanted = wish.StaysWhole ? default : (wish.Share, wish.Beside);
        if (wish is { StaysWhole: true } or { IsHidden: true } || atOnce) inWayAt = double.NegativeInfinity;
        else if (wanted.Share > 0) inWayAt = Time.RealSinceStart;
        else if (Time.RealSinceStart < inWayAt + secondsToComeBack && DitherCameraOccluders.Lives(Object)) wanted = given;

        float step = Time.RealDelta / secondsToVanish; // a lesson may stop the time when it has half vanished
        given = atOnce || wish.IsSudden ? wanted : (Numbers.Toward(given.Share, wanted.Share, step), Numbers.Toward(given.Beside, wanted.Beside, step));
        if (was > 0 || given.Share > 0) Dither.Paint(Object); // who comes or goes has been painted
    }
}
