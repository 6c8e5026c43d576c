/*
 * Checks where widgets stand and what the interface draws. A ScreenHost builds a screen from a
 * JSON fragment; Place gives a widget's left, top, width and height in units of the screen, with
 * top measured downwards. Tests change a component or resize the window in Game.Do and, where the
 * layout follows with an update, run frames before they look again. Drawing is checked through
 * Interface.Main.Paint, whose vertices and calls show what is visible, clipped or sorted.
 */
namespace PexloGames.Tests;

public class PlaceTests
{
    /// <summary>
    /// The screen is 1280 × 720 units. Without edges a widget is centred: (1280 - 100) / 2 = 590
    /// and (720 - 50) / 2 = 335. A positive y moves it up, so 20 gives 315. Opposite edges set the
    /// size, 1280 - 10 - 30 = 1240, and a widget with neither size nor edges fills the screen.
    /// </summary>
    [Theory]
    [InlineData("""{ "size": [100, 50] }""", 590, 335, 100, 50)]
    [InlineData("""{ "size": [100, 50], "x": 10, "y": 20 }""", 600, 315, 100, 50)]
    [InlineData("""{ "size": [100, 50], "left": 16, "top": 8 }""", 16, 8, 100, 50)]
    [InlineData("""{ "size": [100, 50], "right": 16, "bottom": 8 }""", 1164, 662, 100, 50)]
    [InlineData("""{ "left": 10, "right": 30, "top": 20, "height": 40 }""", 10, 20, 1240, 40)]
    [InlineData("""{ "left": -2, "right": -2, "top": -2, "bottom": -2 }""", -2, -2, 1284, 724)]
    [InlineData("""{ "alpha": 1 }""", 0, 0, 1280, 720)]
    [InlineData("""{ "width": 160, "aspect": 1.6 }""", 560, 310, 160, 100)]
    public void A_widget_stands_where_its_edges_say(string words, float left, float top, float width, float height)
    {
        using var screen = new ScreenHost($"\"It\": {words}");

        Assert.Equal((left, top, width, height), screen.Place("It"));
    }

    /// <summary>
    /// The scale keeps at least 1280 × 720 units visible. A window of 1024 × 768 is narrower in
    /// shape, so the width stays 1280 and the height grows to 960; one of 2560 × 1080 keeps the
    /// height 720 and gets 720 × 2560 / 1080 = 1706.67 in width.
    /// </summary>
    [Theory]
    [InlineData(1024, 768, 1280, 960)]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(2560, 1080, 1706.67, 720)]
    [InlineData(640, 360, 1280, 720)]
    public void Corners_stay_corners_in_every_window(int width, int height, float units, float high)
    {
        using var screen = new ScreenHost("""
            "Corner": { "size": 40, "right": 16, "bottom": 16 }, "Whole": { "left": 0, "right": 0, "top": 0, "bottom": 0, "children": { "In": { "right": 5, "size": 10 } } }
            """);
        screen.Game.Do(() => Screen.Resize(width, height));

        Assert.Equal((0, 0, units, high), screen.Place("Whole"));
        // 56 is the size of 40 and the margin of 16 below it; the 15 in the next check is a size
        // of 10 and a margin of 5.
        Assert.Equal(high - 56, screen.Place("Corner").Top, 0.02f);
        Assert.Equal(units - 15, screen.Place("Whole/In").Left, 0.02f);
    }

    [Fact]
    public void What_a_tween_moved_stays_moved_until_something_it_depends_on_changes()
    {
        using var screen = new ScreenHost("""  "It": { "size": 40, "left": 10, "top": 10 } """);
        var it = screen.Get<Widget>("It");
        screen.Game.Do(() => it.Object.LocalPosition += new Vector3(100, 0, 0));
        // The layout may not write the position again in these frames, or every tween on a widget
        // would be undone.
        screen.Game.Frames(3);
        Assert.Equal(110, screen.Place("It").Left);

        screen.Game.Do(() => it.left = 20);
        screen.Game.Frames(1);
        // A changed edge places the widget anew from its description, so the shift of 100 is
        // dropped: 20 and not 120.
        Assert.Equal(20, screen.Place("It").Left);
    }

    [Fact]
    public void A_grid_emptied_and_refilled_in_one_call_shows_the_new_children_only()
    {
        using var screen = new ScreenHost(""" "Cards": { "left": 10, "top": 10, "Grid": { "cell": [100, 50], "gap": [10, 5], "perLine": 2 }, "each": { "template": "Card" }, "children": { "A": {}, "B": {}, "C": {} } } """,
            ("templates/Card", """{ "size": [100, 50] }"""));
        // With two in a line C begins the second one, at 10 + 50 + 5 = 65 from the top.
        Assert.Equal((10, 65, 100, 50), screen.Place("Cards/C"));

        var places = screen.Game.Do(() =>
        {
            var grid = screen.Get<Grid>("Cards");
            // Goes through a copy, because destroying changes the list of children. The old ones
            // have to be gone from Children within this same call, as the lines below count on
            // index 0 being a new child.
            foreach (var child in grid.Object.Children.ToArray()) Objects.Destroy(child);
            for (int i = 0; i < 3; i++) Interface.AddChild(grid.Object, Assets.Template("Card")!).Name = $"New {i}";
            grid.Object.Children[0].ActiveSelf = false;
            // The arguments are swapped, so names are sorted downwards and "New 2" comes first.
            grid.Order = (a, b) => string.CompareOrdinal(b.Name, a.Name);
            grid.Reposition();
            return grid.Object.Children.Select(child => child.LocalPosition.X).ToArray();
        });

        // "New 2" stands in the middle of the first cell, at 50, and "New 1" in that of the
        // second, at 100 + 10 + 50 = 160. "New 0" is inactive, gets no cell and keeps its 0.
        Assert.Equal([0, 160, 50], places);
    }

    [Fact]
    public void Anchors_hold_edges_to_another_widget_and_one_edge_can_be_moved()
    {
        using var screen = new ScreenHost("""
            "Target": { "size": [200, 100], "left": 100, "top": 100 },
            "Held": { "size": 10, "Anchors": { "update": "EveryFrame", "left": { "target": "Target" }, "right": { "target": "Target", "relative": 1, "absolute": -20 }, "bottom": { "target": "Target" }, "top": { "target": "Target", "relative": 1 } } }
            """);
        // The target reaches from 100 to 300. The right edge is held at its far end less 20, so at
        // 280, which leaves a width of 180.
        Assert.Equal((100, 100, 180, 100), screen.Place("Held"));

        screen.Game.Do(() => screen.Get<Anchors>("Held").right.relative = 0.5f);
        screen.Game.Frames(1);
        // Half of the target's width is 200, less 20 is 180, so 80 remain. The other three edges
        // may not move.
        Assert.Equal((100, 100, 80, 100), screen.Place("Held"));
    }

    [Fact]
    public void What_covers_the_window_still_does_so_when_it_gets_another_size()
    {
        using var screen = new ScreenHost(""" "Cover": { "size": 10 } """);
        // From here on the parent's edges decide, and the size of 10 from the description no
        // longer counts.
        screen.Game.Do(() => screen.Get<Widget>("Cover").AnchorTo(screen.Get<Widget>("Cover").Object.Parent!));
        screen.Game.Frames(1);
        screen.Game.Do(static () => Screen.Resize(1280, 1000));
        screen.Game.Frames(1);
        Assert.Equal((0, 0, 1280, 1000), screen.Place("Cover"));
    }

    [Fact]
    public void A_widget_that_is_switched_off_is_not_drawn_but_those_below_it_are()
    {
        using var screen = new ScreenHost(""" "Outer": { "sprite": "plain", "size": 100, "children": { "Inner": { "sprite": "plain", "size": 50 } } } """);
        int all = Drawn();
        screen.Game.Do(() => screen.Get<Sprite>("Outer").Enabled = false);
        // Both sprites have the same picture and so the same number of vertices; exactly half
        // remain when only the outer one is missing.
        Assert.Equal(all / 2, Drawn());

        int Drawn() => screen.Game.Do(() => Interface.Main!.Paint().Vertices.Length);
    }

    [Fact]
    public void A_list_shows_what_comes_next_when_its_beginning_has_gone()
    {
        using var screen = new ScreenHost("""
            "List": { "size": [200, 100], "Panel": { "clip": true }, "ScrollView": {}, "children": { "Items": { "left": 0, "right": 0, "top": 0, "children": { "Low": { "sprite": "plain", "size": 50, "y": -300 } } } } }
            """);
        // The only sprite lies 300 units down, outside the clipped list, and has to be left out of
        // the vertices altogether.
        Assert.Equal(0, Drawn());
        screen.Game.Do(() => screen.Get<ScrollView>("List").Scrolled = new(0, 250));
        Assert.NotEqual(0, Drawn());

        int Drawn() => screen.Game.Do(() => Interface.Main!.Paint().Vertices.Length);
    }

    [Fact]
    public void A_list_that_was_read_to_its_end_still_shows_it_in_a_higher_window()
    {
        using var screen = new ScreenHost("""
            "List": { "left": 0, "width": 300, "top": 0, "bottom": 0, "Panel": {}, "ScrollView": {}, "children": { "Items": { "left": 0, "right": 0, "top": 0,
                "Grid": { "cell": [300, 500], "perLine": 1 }, "each": { "sprite": "plain", "size": [300, 500] }, "children": { "A": {}, "B": {}, "C": {} } } } }
            """);
        var list = screen.Get<ScrollView>("List");
        // Within limits the far too large 9999 to the last place the list may rest at.
        screen.Game.Do(() => list.Scrolled = list.Within(new(0, 9999)));
        screen.Game.Do(static () => Screen.Resize(1280, 960));
        screen.Game.Frames(90);
        // The higher window shows more, so the old offset would leave a gap below C. After gliding
        // back C ends at 448 + 500 = 948, 12 units above the lower edge of 960.
        Assert.Equal((0, 448, 300, 500), screen.Place("List/Items/C"));
    }

    /// <summary>A cooldown lies only on the picture that it belongs to, and the picture may change.</summary>
    [Fact]
    public void A_panel_shows_what_is_below_only_where_its_picture_is()
    {
        using var screen = new ScreenHost("""
            "Free": { "sprite": "plain", "size": 20, "left": 0 },
            "Shape": { "size": [60, 40], "Panel": { "clip": true, "clipPicture": "heart" }, "children": { "Cover": { "sprite": "plain", "size": 100 } } }
            """);
        // Null stands for the call without a stencil, that of "Free". The picture is square and
        // keeps its shape within 60 × 40, so its opening is 40 × 40 around the centre at (640,
        // 360).
        Assert.Equal([null, new Rect(620, 340, 40, 40)], Openings());

        screen.Game.Do(() => screen.Get<Panel>("Shape").clipPicture = "");
        // Once neither sprite needs a stencil, both go into a single call.
        Assert.Equal([null], Openings());

        Rect?[] Openings() => screen.Game.Do(() => Interface.Main!.Paint().Calls.ToArray().Select(call => call.State.Stencil?.Place).ToArray());
    }

    [Fact]
    public void A_model_in_a_lower_panel_is_drawn_behind_the_widgets_before_it()
    {
        using var screen = new ScreenHost(""" "Sheet": { "sprite": "plain", "size": 50 }, "Figure": { "Panel": { "depth": -1 } } """);
        screen.Game.Do(() => screen.Get<Panel>("Figure").Object.Add<MeshRenderer>());
        var sheet = screen.Game.Do(static () => Assert.Single(Interface.Main!.Paint().Calls.ToArray()));
        // The sheet's queue moves up by one to leave a place beneath it for the model. The model
        // itself adds no call to the interface, which Assert.Single makes sure of.
        Assert.Equal(Material.QueueOfClear + 1, sheet.State.Queue);
    }

    /// <summary>On a large screen each is large as well, and they do not fit into the sheet with which the game begins.</summary>
    [Fact]
    public void However_many_pictures_a_screen_shows_each_is_itself()
    {
        const int count = 12;
        // Each size differs by one unit, so no rounded picture can be reused for another.
        using var screen = new ScreenHost(string.Join(", ", Enumerable.Range(0, count).Select(static i => $$"""
            "Picture {{i}}": { "sprite": "land/green", "round": 20, "size": {{230 + i}}, "x": {{i * 20}} }
            """)), 3840, 2160);
        var corners = screen.Game.Do(static () => Interface.Main!.Paint().Vertices.ToArray().Select(static vertex => vertex.Uv).ToArray());
        // Four corners for each of 12 pictures make 48, and all 48 must differ: two pictures that
        // shared a place in the sheet would have texture coordinates in common.
        Assert.Equal((count * 4, count * 4), (corners.Length, corners.Distinct().Count()));
    }

    [Fact]
    public void A_button_without_a_look_for_it_rises_under_the_pointer_until_it_is_pressed()
    {
        using var screen = new ScreenHost(""" "Button": { "size": 50, "Button": {}, "children": { "Picture": { "sprite": "plain", "size": 30 } } } """);
        float still = Top();

        // Moves the pointer over the button without pressing, which is what raises it by 2.
        screen.Up("Button");
        Assert.Equal(still + 2, Top());

        screen.Down("Button");
        Assert.Equal(still, Top());

        // Reads the first vertex, which belongs to the picture below the button: the button itself
        // has no sprite to move.
        float Top() => screen.Game.Do(() => Interface.Main!.Paint().Vertices[0].Position.Y);
    }
}
