using Engine.Desktop;

namespace PexloGames.Tests;

public sealed class WindowTests
{
    static readonly DeskPart wide = new(0, 30, 1920, 1010), laptop = new(0, 30, 1366, 698), second = new(1920, 30, 1280, 994);

    [Fact]
    public void A_window_opens_where_it_can_be_seen_whole()
    {
        DeskPart left = new(100, 200, 900, 500), far = left with { X = 2000 };
        Check("the first time", Choose(null, 1, wide), new(320, 175, 1280, 720));
        Check("on a small laptop", Choose(null, 1, laptop), new(43, 30, 1280, 698));
        Check("where all is shown at 150 %", Choose(null, 1.5f, wide), new(0, 30, 1920, 1010));
        Check("as it was left", Choose(left, 1, wide), left);
        Check("as it was left, on the second screen", Choose(far, 1, second), far);
        Check("whose screen is gone", Choose(far, 1, wide, isScreenThere: false), new(510, 285, 900, 500));
        Check("on a screen with a new scale", Choose(left, 2, wide), new(100, 40, 1800, 1000));
        Check("half below the edge", Choose(new(1500, 900, 900, 500), 1, wide), new(1020, 540, 900, 500));
        Check("larger than the screen by its settings", Choose(left, 1, wide, side: 4000), new(0, 30, 1920, 1010));
        Check("with a size of its own", Choose(null, 1.5f, wide, side: 800), new(560, 135, 800, 800));

        static DeskPart Choose(DeskPart? last, float scale, DeskPart free, bool isScreenThere = true, int? side = null) =>
            WindowPlace.Choose(last is { } area ? new(area, 1, false) : null, last is not null && isScreenThere, side, side, scale, free);

        static void Check(string when, DeskPart place, DeskPart expected) => Assert.Equal((when, expected), (when, place));
    }

    [Fact]
    public void A_click_meets_the_pixel_below_the_pointer_however_many_a_point_has()
    {
        Assert.Equal(new(100, 520), Surface.ToPixels(new(100, 200), window: new(1280, 720), surface: new(1280, 720)));
        Assert.Equal(new(200, 1040), Surface.ToPixels(new(100, 200), window: new(1280, 720), surface: new(2560, 1440)));
    }

    [Fact]
    public void What_lasts_only_a_moment_reaches_the_game_once_however_many_pictures_a_step_has()
    {
        using var game = new GameHost();
        var moments = new Moments();
        foreach (int pictures in (ReadOnlySpan<int>)[0, 1, 4]) // since the step before
        {
            for (int i = 0; i < pictures; i++) moments.TurnWheel(1);
            for (int i = 0; i < pictures; i++) moments.Type('a');
            moments.Type(0xD800); // half a letter
            if (pictures > 0) moments.Press(Key.Space);
            Assert.Equal((pictures, pictures, pictures > 0), Step());
            Assert.Equal((0, 0, false), Step());
        }

        (float, int, bool) Step()
        {
            game.Do(() =>
            {
                Input.Set(Key.Space, false);
                moments.Pass(new(5, 5));
            });
            game.Frames(1);
            return game.Do(static () => (Input.Wheel, Input.Typed.Length, Input.IsHeld(Key.Space)));
        }
    }

    /// <summary>
    /// A digit presses the button at that place, ^ lets it go, and | is a picture: behind it stands whether the library says that the button
    /// is down. Where nobody overhears the button, the library's word is all there is.
    /// </summary>
    [Theory]
    [InlineData("1^|up", "1")]
    [InlineData("1^2^3^|up", "1 2 3")]
    [InlineData("1|down ^|up", "1")]
    [InlineData("1|up |down ^|up", "1")] // overheard a picture before the library looks
    [InlineData("1|up ^2|down |down ^|up", "1 2")]
    [InlineData("1|down |up |up |up |up 2^|up", "1 2")] // the window has lost the button
    [InlineData("|down |down |down |down |up |up |up |up", "0")] // pressed by something that is not overheard
    [InlineData("1|down 2^|up", "1 2")] // nobody heard that it came up
    [InlineData("|down |up |down |down |up", "0 0", false)]
    public void Every_click_counts_once_and_where_it_was(string told, string expected, bool isOverheard = true)
    {
        using var game = new GameHost();
        var moments = new Moments();
        List<string> clicks = [];
        foreach (string picture in told.Split(' '))
        {
            string[] parts = picture.Split('|');
            foreach (char turn in parts[0]) moments.TurnButton(new(turn == '^' ? 9 : turn - '0', 0), turn != '^');
            moments.CheckButton(new(0, 0), parts[1] == "down", isOverheard);
            Step();
        }
        for (int i = 0; i < 8; i++) Step();
        Assert.Equal((expected, false), (string.Join(' ', clicks), game.Do(static () => Input.PointerIsHeld)));

        void Step()
        {
            game.Do(() => moments.Pass(new(7, 0)));
            game.Frames(1);
            if (game.Do(static () => Input.PointerWentDown)) clicks.Add($"{game.Do(static () => Input.Pointer.X)}");
        }
    }

    [Fact]
    public void A_drag_between_two_pictures_is_seen_all_the_same()
    {
        using var game = new GameHost();
        var moments = new Moments();
        moments.TurnButton(new(100, 0), true);
        moments.TurnButton(new(300, 0), false);
        float dragged = 0;
        for (int i = 0; i < 5; i++)
        {
            game.Do(() => moments.Pass(new(300, 0)));
            game.Frames(1);
            dragged += game.Do(static () => Input.PointerIsHeld && !Input.PointerWentDown ? Input.PointerMoved.X : 0);
        }
        Assert.Equal((200, false), (dragged, game.Do(static () => Input.PointerIsHeld)));
    }

    [Theory]
    [InlineData("GLFW: Error: 65543 Description: GLX: Failed to create context: GLXBadFBConfig", "OpenGL 3.3")]
    [InlineData("GLFW: Error: 65542 Description: WGL: The driver does not appear to support OpenGL", "OpenGL 3.3")]
    [InlineData("GLFW: Error: 65544 Description: WGL: Failed to set selected pixel format", "OpenGL 3.3")]
    [InlineData("GLFW: Error: 65545 Description: Failed to find a suitable pixel format", "OpenGL 3.3")]
    [InlineData("GLFW: Failed to initialize GLFW", "no screen")]
    [InlineData("GLFW: Error: 65544 Description: X11: The window manager has a broken _NET_REQUEST_FRAME_EXTENTS implementation", null)]
    [InlineData("GLFW: Failed to get monitor", null)]
    public void Only_what_prevents_a_window_ends_the_start(string message, string? told)
    {
        string? reason = Opening.WhyNot(message);
        if (told is null) Assert.Null(reason);
        else Assert.Contains(told, reason);
    }

    [Fact]
    public void A_damaged_picture_or_sound_is_told_and_left_out()
    {
        using var folder = new TemporaryFolder();
        string made = Directory.CreateDirectory(Path.Combine(folder, "made")).FullName;
        var game = new RunningGame(new GameSetup { Content = new ContentFolder(folder), Code = [] });
        using var entered = game.Enter();
        foreach (byte[] bytes in new byte[][] { [], [1, 2, 3], new byte[100] })
        {
            string name = $"cut{bytes.Length}";
            File.WriteAllBytes(Path.Combine(made, name + ".png"), bytes);
            File.WriteAllBytes(Path.Combine(made, name + ".wav"), bytes);
            Assert.Null(Texture.At(name));
            Assert.Null(AudioClip.At(name));
            Assert.Equal(2, Log.Entries.Count(entry => entry.Level == LogLevel.Error && entry.Text.Contains(name + ".png") | entry.Text.Contains(name + " cannot")));
        }
    }
}
