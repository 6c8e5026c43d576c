namespace PexloGames.Tests;

/// <summary>A game that is nothing but a screen, and a finger that taps on it.</summary>
sealed class ScreenHost : IDisposable
{
    public GameHost Game { get; }

    /// <summary>The children of the interface as content writes them; further files by path.</summary>
    public ScreenHost(string children, params (string Path, string Text)[] files) : this(children, 1280, 720, files) { }

    public ScreenHost(string children, int width, int height, params (string Path, string Text)[] files)
    {
        var texts = files.ToDictionary(file => file.Path, file => file.Text);
        texts["scenes/Screen"] = $$"""{ "children": { "Interface": { "Interface": {}, "children": { {{children}} } } } }""";
        Game = new GameHost(texts: texts);
        Game.Do(() =>
        {
            Screen.Resize(width, height);
            Scenes.Load("Screen");
        });
        Game.Frames(1);
    }

    public T Get<T>(string path) where T : Component => Game.Do(() => Objects.Named("Interface")!.Find(path)!.Get<T>()!);

    /// <summary>Where the middle of a widget is on the screen, and how large it is, in units from the upper left corner.</summary>
    public (float Left, float Top, float Width, float Height) Place(string path) => Game.Do(() =>
    {
        var widget = Objects.Named("Interface")!.Find(path)!.Get<Widget>()!;
        var (middle, size) = (widget.Object.Position, widget.Size);
        return (Round(middle.X - size.X / 2 + Interface.Size.X / 2), Round(Interface.Size.Y / 2 - middle.Y - size.Y / 2), Round(size.X), Round(size.Y));
    });

    public void Down(string path) => Move(path, true);
    public void Up(string path) => Move(path, false);

    public void Tap(string path)
    {
        Down(path);
        Up(path);
    }

    public void Drag(string path, Vector2 units, int frames = 10)
    {
        var from = On(path);
        for (int i = 0; i <= frames; i++) Point(from + units * Game.Do(() => Interface.PixelsPerUnit) * i / frames, true);
        Point(from + units * Game.Do(() => Interface.PixelsPerUnit), false);
    }

    public void Point(Vector2 pixels, bool down)
    {
        Game.Do(() => Input.SetPointer(pixels, down));
        Game.Frames(1);
    }

    public Vector2 On(string path) => Game.Do(() => Interface.Main!.ToScreen(Objects.Named("Interface")!.Find(path)!.Position));

    public void Dispose() => Game.Dispose();

    void Move(string path, bool down) => Point(On(path), down);

    static float Round(float value) => MathF.Round(value * 100) / 100;
}
