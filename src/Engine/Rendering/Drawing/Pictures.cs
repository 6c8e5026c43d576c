namespace Engine;

/// <summary>Lets all cameras draw their pictures, one after the other.</summary>
public static class Pictures
{
    sealed class Studio
    {
        public readonly List<Camera> Cameras = [];

        /// <summary>Those that know that they are visible. An object that is switched off meanwhile is told when it is on again.</summary>
        public readonly List<Renderer> Visible = [];
        public IPainter? Painter;
        public int Picture, MostPerSecond;
        public bool IsHidden;
    }

    static readonly PerGame<Studio> studio = new(() => new Studio(), lasting: true);

    /// <summary>The renderer of the window. Without one nothing is drawn, but visibility is still calculated.</summary>
    public static IPainter? Painter
    {
        get => studio.Value.Painter;
        set => studio.Value.Painter = value;
    }

    /// <summary>The number of pictures so far.</summary>
    public static int Count => studio.Value.Picture;

    /// <summary>The highest frame rate; 0 uses that of the screen. The speed of the game does not depend on it.</summary>
    public static int MostPerSecond
    {
        get => studio.Value.MostPerSecond;
        set => studio.Value.MostPerSecond = value;
    }

    /// <summary>True while something covers the world. Slow preparations are made now, because nobody notices a late picture.</summary>
    public static bool IsHidden
    {
        get => studio.Value.IsHidden;
        set => studio.Value.IsHidden = value;
    }

    /// <summary>Uploads a large texture before it is visible.</summary>
    public static void Prepare(Texture texture) => Painter?.Prepare(texture);

    /// <summary>Uploads a mesh before it is visible. One of them is uploaded in each picture, so that none is late.</summary>
    public static void Prepare(Mesh mesh) => Painter?.Prepare(mesh);

    /// <summary>Copies what the player sees, including widgets. Call it at the end of a frame.</summary>
    public static Texture? Capture() => Painter?.Capture();

    internal static void Draw()
    {
        var here = studio.Value;
        if (here.Painter is { WantsPicture: false }) return;

        Inbetweens.Show();
        try
        {
            DrawAll(here);
        }
        finally
        {
            Inbetweens.End();
        }
    }

    static void DrawAll(Studio here)
    {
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
    }

    /// <summary>Draws the picture of one camera. This can happen while another one is drawing.</summary>
    internal static void Draw(Camera camera)
    {
        var here = studio.Value;
        camera.BeginPicture();
        camera.Object.Tell<ICameraListener>(static one => one.OnPreCull());
        var view = camera.View;
        view.Gather(here.Picture);
        TellWhoIsSeen(here, view);

        camera.TellRendering();
        camera.Object.Tell<ICameraListener>(static one => one.OnPreRender());
        view.TakeAir();
        here.Painter?.Draw(view);
        camera.Object.Tell<ICameraListener>(static one => one.OnPostRender());
    }

    static void Insert(List<Camera> cameras, Camera camera)
    {
        int at = cameras.Count;
        while (at > 0 && cameras[at - 1].drawOrder > camera.drawOrder) at--;
        cameras.Insert(at, camera);
    }

    static void TellWhoIsSeen(Studio here, CameraView view)
    {
        foreach (var renderer in view.Newcomers)
        {
            if (renderer.IsVisible || !IsThere(renderer)) continue;
            renderer.IsVisible = true;
            here.Visible.Add(renderer);
            renderer.Object.Tell<IVisibilityListener>(static one => one.OnBecameVisible());
        }
    }

    static void TellWhoIsGone(Studio here)
    {
        here.Visible.RemoveAll(static renderer => !renderer.IsAlive);
        for (int i = 0; i < here.Visible.Count; i++)
        {
            var renderer = here.Visible[i];
            if (renderer.SeenIn == here.Picture || !IsThere(renderer)) continue;
            renderer.IsVisible = false;
            here.Visible.RemoveAt(i--);
            renderer.Object.Tell<IVisibilityListener>(static one => one.OnBecameInvisible());
        }
    }

    /// <summary>Who hears of it may destroy others or switch them off.</summary>
    static bool IsThere(Renderer renderer) => renderer.IsAlive && renderer.Object.IsActive;
}
