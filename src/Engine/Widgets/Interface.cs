using System.Numerics;

namespace Engine;

/// <summary>
/// The player's screen: the widgets below it lie over the world. It is 720 units high and as wide as the window; a window narrower
/// than 16:9 keeps 1280 units of width and is higher. A unit is one unit of the world that its camera sees.
/// </summary>
[Order(Created = -200)]
public sealed class Interface : Component
{
    public const float UsualWidth = 1280, UsualHeight = 720;

    const float eyeDistance = 5000;

    /// <summary>Sees the widgets and the models between them. Without one in content it makes its own.</summary>
    public Camera? camera;

    readonly InterfacePainter painter = new();

    /// <summary>That of the present scene. What lies over all scenes was there before it.</summary>
    public static Interface? Main
    {
        get
        {
            Interface? last = null;
            foreach (var one in Objects.All<Interface>()) last = one;
            return last;
        }
    }

    public Camera Camera => camera.Alive() ?? MakeCamera();

    /// <summary>How many pixels a unit has.</summary>
    public static float PixelsPerUnit => MathF.Min(Screen.Width / UsualWidth, Screen.Height / UsualHeight);

    /// <summary>In units.</summary>
    public static Vector2 Size => new Vector2(Screen.Width, Screen.Height) / PixelsPerUnit;

    /// <summary>Where a point of the screen lies among the widgets.</summary>
    public Vector3 FromScreen(Vector2 pixels) => Object.Position + new Vector3(pixels / PixelsPerUnit - Size / 2, 0);

    public Vector2 ToScreen(Vector3 point)
    {
        var from = point - Object.Position;
        return (new Vector2(from.X, from.Y) + Size / 2) * PixelsPerUnit;
    }

    /// <summary>Where a widget must stand to cover a point of the world that the camera sees.</summary>
    public Vector3 Over(Vector3 world, Camera seenBy)
    {
        var point = seenBy.ToScreen(world);
        return FromScreen(new Vector2(point.X, point.Y));
    }

    /// <summary>The template's copy below a parent, at its origin and on its layer.</summary>
    public static SceneObject AddChild(SceneObject parent, Template template)
    {
        var child = Objects.Copy(template, parent);
        (child.LocalPosition, child.LocalRotation, child.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        child.Get<Widget>()?.Place();
        foreach (var below in child.AllBelow(alsoInactive: true)) below.Layer = parent.Layer;
        return child;
    }

    /// <summary>Gives everything below its place, as it is now.</summary>
    public void Arrange() => Arranger.Arrange(Object, Size);

    /// <summary>What the camera draws over its models, as of now.</summary>
    public DrawList Paint() => Camera.DrawList = painter.Paint(this);

    protected internal override void OnCreated()
    {
        foreach (var below in Object.AllBelow(alsoInactive: true))
            if (below.Layer == LayerTable.Default) below.Layer = LayerTable.Widgets;
        SetUp(Camera);
    }

    protected internal override void OnEnabled() => Screen.Resized += FollowScreen;

    protected internal override void OnDisabled()
    {
        Screen.Resized -= FollowScreen;
        camera.Alive()?.DrawList = null; // at its end it must not make a new one, which would outlive it
    }

    void FollowScreen()
    {
        SetUp(Camera);
        Arrange();
    }

    Camera MakeCamera()
    {
        var eye = new SceneObject("Eye");
        eye.SetParent(Object, keepWorldPlace: false);
        camera = eye.Add<Camera>();
        return camera;
    }

    static void SetUp(Camera camera)
    {
        camera.isOrthographic = true;
        camera.orthographicSize = Size.Y / 2;
        camera.clears = ClearMode.Depth;
        camera.cullingMask = 1 << LayerTable.Widgets;
        camera.drawOrder = MathF.Max(camera.drawOrder, 100);
        (camera.near, camera.far) = (1, 2 * eyeDistance);
        camera.Object.LocalPosition = new(0, 0, -eyeDistance);
    }
}

/// <summary>Follows something of the world. It is placed when the cameras stand where the picture is taken from.</summary>
public interface IWorldFollower : IComponent
{
    void FollowWorld();
}
