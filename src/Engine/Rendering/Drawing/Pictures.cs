namespace Engine;

/// <summary>Lets the cameras draw, one after the other.</summary>
public static class Pictures
{
    sealed class Studio
    {
        public readonly List<Camera> Cameras = [];
        public IPainter? Painter;
        public int Picture, MostPerSecond;
        public bool IsHidden;
    }

    static readonly PerGame<Studio> studio = new(() => new Studio(), lasting: true);

    /// <summary>The window. Without one nothing is drawn, but everything about a picture is decided all the same.</summary>
    public static IPainter? Painter
    {
        get => studio.Value.Painter;
        set => studio.Value.Painter = value;
    }

    /// <summary>How many were drawn so far.</summary>
    public static int Count => studio.Value.Picture;

    /// <summary>0 leaves it to the screen. The game itself is always as fast.</summary>
    public static int MostPerSecond
    {
        get => studio.Value.MostPerSecond;
        set => studio.Value.MostPerSecond = value;
    }

    /// <summary>Something covers the world. What would hold up a later picture is done now, where nobody sees a picture that is late.</summary>
    public static bool IsHidden
    {
        get => studio.Value.IsHidden;
        set => studio.Value.IsHidden = value;
    }

    /// <summary>For a large texture that will be seen soon.</summary>
    public static void Prepare(Texture texture) => Painter?.Prepare(texture);

    /// <summary>For one of many that will be seen soon. Each picture takes one of them over, so that the first to show them is not late.</summary>
    public static void Prepare(Mesh mesh) => Painter?.Prepare(mesh);

    /// <summary>What the player sees, widgets included. Ask at the end of a frame.</summary>
    public static Texture? Capture() => Painter?.Capture();

    internal static void Draw()
    {
        var here = studio.Value;
        if (here.Painter is { WantsPicture: false }) return;
        if (here.Painter is not null) WidgetSteps.Paint();

        here.Picture++;
        here.Painter?.Begin();
        here.Cameras.Clear();
        foreach (var camera in Objects.All<Camera>())
            if (camera.Enabled) Insert(here.Cameras, camera);
        for (int i = 0; i < here.Cameras.Count; i++)
            if (here.Cameras[i].IsAlive) Draw(here.Cameras[i]);

        TellWhoIsGone(here);
        here.Painter?.End(Overlay.List);
        Overlay.List.Clear();
    }

    /// <summary>A camera's own turn. It may come inside that of another.</summary>
    internal static void Draw(Camera camera)
    {
        var here = studio.Value;
        camera.Object.Tell<ICameraListener>(static one => one.OnPreCull());
        camera.View.Gather(here.Picture);
        TellWhoIsSeen(here);

        camera.TellRendering();
        camera.Object.Tell<ICameraListener>(static one => one.OnPreRender());
        camera.View.TakeAir();
        here.Painter?.Draw(camera.View);
        camera.Object.Tell<ICameraListener>(static one => one.OnPostRender());
    }

    static void Insert(List<Camera> cameras, Camera camera)
    {
        int at = cameras.Count;
        while (at > 0 && cameras[at - 1].drawOrder > camera.drawOrder) at--;
        cameras.Insert(at, camera);
    }

    static void TellWhoIsSeen(Studio here)
    {
        foreach (var renderer in Objects.All<Renderer>())
        {
            if (renderer.SeenIn != here.Picture || renderer.IsVisible) continue;
            renderer.IsVisible = true;
            renderer.Object.Tell<IVisibilityListener>(static one => one.OnBecameVisible());
        }
    }

    static void TellWhoIsGone(Studio here)
    {
        foreach (var renderer in Objects.All<Renderer>())
        {
            if (renderer.SeenIn == here.Picture || !renderer.IsVisible) continue;
            renderer.IsVisible = false;
            renderer.Object.Tell<IVisibilityListener>(static one => one.OnBecameInvisible());
        }
    }
}
