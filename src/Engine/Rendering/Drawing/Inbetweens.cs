using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Remembers where everything was before the last step. A picture that falls between two steps shows it on its way, so that things move
/// evenly on any screen. The game itself never notices: all is back in its place when the picture is done.
/// </summary>
public sealed class Inbetweens
{
    // Further than anybody moves or turns in a step. Whoever does has jumped, and is not shown on the way.
    const float farthestWay = 2, leastAlike = 0.87f; // the last is the cosine of half an angle of 60°

    /// <summary>What hangs over something in the world crosses the screen as fast as the view turns. A view from high above crosses much land.</summary>
    const float farthestWayOfWidget = 120, farthestWayOfSign = 360, farthestWayAbove = 12;

    /// <summary>Something that has moved in the last step, and what it hung under before.</summary>
    record struct Way(SceneObject Thing, SceneObject? Parent, LocalPlace From, LocalPlace To, LocalPlace Shown);

    readonly record struct View(Camera Camera, LocalPlace Place, float FieldOfView);

    static readonly PerGame<Inbetweens> ofGame = new(() => new(), lasting: true);

    List<Way> ways = [], nextWays = [];
    readonly List<LentPlace> lent = [];
    readonly List<SceneObject> movedMeanwhile = [];
    readonly List<int> rehung = [];
    int step;
    bool areKept, hasCut, willCut;
    float wanted = 1, share = 1;
    View? view, viewBefore;

    internal static Inbetweens Now => ofGame.Value;

    /// <summary>How much of the last step the next picture shows: 1 is all of it, 0 the step before.</summary>
    public static float Wanted
    {
        get => ofGame.Value.wanted;
        set
        {
            ofGame.Value.wanted = value;
            if (value < 1) ofGame.Value.areKept = true;
        }
    }

    /// <summary>The same for what is being drawn at this moment. It is 1 outside of pictures.</summary>
    public static float Share => ofGame.Value.share;

    /// <summary>How long before the last step the picture is, in seconds of the game.</summary>
    public static float SecondsBack => (1 - Share) * Time.Delta;

    /// <summary>True if steps are remembered. Screens that show each step once do not need it.</summary>
    internal static bool AreKept => ofGame.Value.areKept;

    /// <summary>The number of the step that is going on. The pictures after it show the one before that number.</summary>
    internal static int Step => ofGame.Value.step;

    /// <summary>Called before the step's picture. What moves from now on belongs to the next step.</summary>
    internal static void EndStep()
    {
        var here = ofGame.Value;
        if (!here.areKept) return;

        here.step++;
        (here.ways, here.nextWays) = (here.nextWays, here.ways);
        here.nextWays.Clear();
        (here.hasCut, here.willCut) = (here.willCut, false);
        here.viewBefore = here.view;
        here.view = Camera.Main.Alive() is { } camera
            ? new(camera, new(camera.Object.Position, camera.Object.Rotation, default), camera.fieldOfView) : null;
        foreach (var line in Objects.All<LineRenderer>()) line.KeepPoints();
    }

    /// <summary>The view changes at once, and the next pictures show nothing of what was before.</summary>
    internal static void Cut() => ofGame.Value.willCut = true;

    /// <summary>Something is put elsewhere in this step, and nobody shall see it on the way. What goes far does so by itself.</summary>
    public static void Jump(SceneObject thing) => thing.PlacedIn = Step;

    /// <summary>Called before an object gets another place.</summary>
    internal void Note(SceneObject thing)
    {
        if (share < 1) movedMeanwhile.Add(thing);
        if (!areKept || thing.NotedIn == step) return;

        thing.NotedIn = step;
        nextWays.Add(new(thing, thing.Parent, thing.Local, default, default));
    }

    /// <summary>Puts everything where it is in the next picture.</summary>
    internal static void Show()
    {
        var here = ofGame.Value;
        if (here.wanted >= 1 || here.step == 0 || here.hasCut || here.HasViewJumped()) return; // before the first step ends, none is remembered

        here.share = here.wanted;
        var ways = CollectionsMarshal.AsSpan(here.ways);
        ShaderGlobals.ShowBetween(here.share);
        here.rehung.Clear();
        for (int i = 0; i < ways.Length; i++) here.Show(ref ways[i], i);
        foreach (int i in here.rehung) here.ShowRehung(ref ways[i]);
        if (here is { view: { } view, viewBefore: { } before }) view.Camera.fieldOfView = Numbers.Lerp(before.FieldOfView, view.FieldOfView, here.share);
    }

    /// <summary>Puts everything back.</summary>
    internal static void End()
    {
        var here = ofGame.Value;
        if (here.share == 1) return;

        here.share = 1;
        ShaderGlobals.ShowBetween(1);
        foreach (ref var way in CollectionsMarshal.AsSpan(here.ways))
            if (way.Shown != default && way.Thing.Local == way.Shown) way.Thing.Local = way.To; // unless somebody has moved it meanwhile
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(here.lent)) one.TakeBack();
        here.lent.Clear();
        foreach (var thing in here.movedMeanwhile) thing.ForgetPlace();
        here.movedMeanwhile.Clear();
        if (here.view is { } view) view.Camera.fieldOfView = view.FieldOfView;
    }

    void Show(ref Way way, int number)
    {
        way.Shown = default;
        var thing = way.Thing;
        var (from, to) = (way.From, thing.Local);
        if (!thing.IsActive || HasJustCome(thing)) return;

        if (thing.Parent != way.Parent) rehung.Add(number);
        else if (from != to && !(HasJumped(from, to, farthestWay) && HasJumped(from, to, FarthestWayOf(thing)))) Show(ref way, from.Toward(to, share));
    }

    void Show(ref Way way, in LocalPlace at)
    {
        (way.To, way.Shown) = (way.Thing.Local, at);
        way.Thing.Lend(lent);
        way.Thing.Local = at;
    }

    /// <summary>Who gets on or off goes from where the old parent is in this picture to where the new one is.</summary>
    void ShowRehung(ref Way way)
    {
        var thing = way.Thing;
        if (thing.Layer == LayerTable.Widgets || IsGone(way.Parent)) return;

        LocalPlace from = way.From.Outside(way.Parent), to = thing.Local.Outside(thing.Parent);
        if (HasJumped(from, to, farthestWay)) return;

        Show(ref way, from.Toward(to, share).Inside(thing.Parent) with { Scale = thing.LocalScale });
        thing.ForgetShownPlace();
    }

    /// <summary>Where it was before the last step, nobody has seen it.</summary>
    internal static bool HasJustCome(SceneObject thing) => thing.PlacedIn == Step - 1;

    /// <summary>It appears in the step that is going on.</summary>
    internal static bool IsJustComing(SceneObject thing) => thing.PlacedIn == Step;

    bool HasViewJumped() =>
        view is { } now && (viewBefore is not { } before || before.Camera != now.Camera || HasJumped(before.Place, now.Place, farthestWay));

    static bool IsGone(SceneObject? parent) => parent is { IsActive: false };

    static float FarthestWayOf(SceneObject thing) =>
        thing.Layer == LayerTable.Widgets ? thing.Get<IWorldFollower>() is null ? farthestWayOfWidget : farthestWayOfSign
            : thing.Get<TouchPanCamera>() is null ? farthestWay : farthestWayAbove;

    static bool HasJumped(in LocalPlace from, in LocalPlace to, float farthest) =>
        Vector3.DistanceSquared(from.Position, to.Position) > farthest * farthest || MathF.Abs(Quaternion.Dot(from.Rotation, to.Rotation)) < leastAlike;
}

/// <summary>The place of an object relative to its parent.</summary>
readonly record struct LocalPlace(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public LocalPlace Toward(in LocalPlace other, float share) =>
        new(Vector3.Lerp(Position, other.Position, share), Quaternion.Lerp(Rotation, other.Rotation, share), Vector3.Lerp(Scale, other.Scale, share));

    /// <summary>The same place in the world. The scale stays relative.</summary>
    public LocalPlace Outside(SceneObject? parent) =>
        parent is null ? this : this with { Position = parent.PointToWorld(Position), Rotation = parent.Rotation * Rotation };

    public LocalPlace Inside(SceneObject? parent) =>
        parent is null ? this : this with { Position = parent.PointFromWorld(Position), Rotation = Quaternion.Inverse(parent.Rotation) * Rotation };
}

/// <summary>What an object knew of its place in the world before a picture showed it elsewhere.</summary>
readonly record struct LentPlace(SceneObject Thing, Matrix4x4 ToWorld, bool IsKnown)
{
    public void TakeBack() => Thing.TakeBack(this);
}
