using System.Numerics;

namespace Engine;

/// <summary>
/// The root of all widgets. The screen is 720 units high and as wide as the window allows; in windows narrower than 16:9 it is 1280 units
/// wide and higher. A unit is one unit in the world of the camera that draws the widgets.
/// </summary>
[Order(Created = -200)]
public sealed class Interface : Component
{
    public const float UsualWidth = 1280, UsualHeight = 720;

    const float eyeDistance = 5000;

    /// <summary>Draws the widgets and the models between them. If it is not set, one is created.</summary>
    public Camera? camera;

    InterfacePainter? painter;

    /// <summary>The interface of the active scene.</summary>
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

    /// <summary>The number of pixels per unit.</summary>
    public static float PixelsPerUnit => MathF.Min(Screen.Width / UsualWidth, Screen.Height / UsualHeight);

    /// <summary>In units.</summary>
    public static Vector2 Size => new Vector2(Screen.Width, Screen.Height) / PixelsPerUnit;

    /// <summary>Converts a point of the screen to the position of a widget.</summary>
    public Vector3 FromScreen(Vector2 pixels) => Object.Position + new Vector3(pixels / PixelsPerUnit - Size / 2, 0);

    public Vector2 ToScreen(Vector3 point)
    {
        var from = point - Object.Position;
        return (new Vector2(from.X, from.Y) + Size / 2) * PixelsPerUnit;
    }

    /// <summary>The position at which a widget covers a point of the world.</summary>
    public Vector3 Over(Vector3 world, Camera seenBy)
    {
        var point = seenBy.ToScreen(world);
        return FromScreen(new Vector2(point.X, point.Y));
    }

    /// <summary>Creates a copy of a template below a parent, at its origin and on its layer.</summary>
    public static SceneObject AddChild(SceneObject parent, Template template)
    {
        var child = Objects.Copy(template, parent);
        (child.LocalPosition, child.LocalRotation, child.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        child.Get<Widget>()?.Place();
        foreach (var below in child.AllBelow(alsoInactive: true)) below.Layer = parent.Layer;
        return child;
    }

    /// <summary>Updates the layout of everything below at once.</summary>
    public void Arrange() => Arranger.Arrange(Object, Size);

    /// <summary>Creates the list of everything that the camera draws over its models.</summary>
    public DrawList Paint() => Camera.DrawList = (painter ??= new()).Paint(this);

    protected internal override void OnCreated()
    {
        foreach (var below in Object.AllBelow(alsoInactive: true))
            if (below.Layer == LayerTable.Default) below.Layer = LayerTable.Widgets;
        SetUp(Camera);
    }

    protected internal override void OnEnabled() => HearWhileOn(Screen.Resized, FollowScreen);

    protected internal override void OnDisabled()
    {
        camera.Alive()?.DrawList = null; // reading the camera property could create a new one, which would remain
    }

    /// <summary>All pictures of widgets take many megabytes.</summary>
    protected internal override void OnDestroyed() => painter = null;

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

/// <summary>A component that follows something in the world. It is called after the cameras have reached their final position.</summary>
public interface IWorldFollower : IComponent
{
    void FollowWorld();
}
