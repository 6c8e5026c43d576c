/*
 * Checks how presses, clicks, drags and scrolling find their widget. PointerNotes is a component
 * that the screen descriptions can name; it writes each call it gets into a list, and the tests
 * compare that list. ScreenHost plays the pointer: Down, Up, Tap and Drag aim at a widget by its
 * path, Point at a place on the screen whose y grows upwards. Scroll views, sliders and toggles
 * are checked by their own values instead, often after some time for gliding.
 */
namespace PexloGames.Tests;

/// <summary>Writes down what the pointer does to its object.</summary>
public sealed class PointerNotes : Component, IPointerListener
{
    /// <summary>
    /// It only grows and is never cleared here, so a test with several steps has to count entries
    /// or look at the last one.
    /// </summary>
    public readonly List<string> Heard = [];

    void IPointerListener.OnPress(bool isDown) => Heard.Add(isDown ? "down" : "up");
    void IPointerListener.OnClick() => Heard.Add("click");
    void IPointerListener.OnDragStart() => Heard.Add("drag");
    /// <summary>
    /// Over nothing the name is null and adds nothing, leaving just the words before it.
    /// </summary>
    void IPointerListener.OnDragEnd(SceneObject? over) => Heard.Add("drop on " + over?.Name);
}

public class PointerTests
{
    /// <summary>
    /// The inside of a JSON object without its braces, so that a test can put it between them and
    /// add further properties after a comma.
    /// </summary>
    const string button = """ "size": 50, "Button": {}, "PointerNotes": {} """;

    [Fact]
    public void A_button_that_disables_itself_when_pressed_still_hears_the_lift_elsewhere()
    {
        using var screen = new ScreenHost($$""" "A": { {{button}} }, "B": { {{button}}, "x": 200 } """);
        var notes = screen.Get<PointerNotes>("A");

        screen.Down("A");
        screen.Game.Do(() =>
        {
            var pressed = screen.Get<Button>("A");
            // Both are switched off while the button is held: neither may keep the lift from
            // reaching the one that was pressed.
            pressed.Enabled = false;
            pressed.Collider.Enabled = false;
        });
        screen.Up("B");

        // The lift is heard without a click, as it came over another widget. B hears nothing, for
        // the press did not begin there.
        Assert.Equal(["down", "up"], notes.Heard);
        Assert.Empty(screen.Get<PointerNotes>("B").Heard);
    }

    [Fact]
    public void A_handler_that_leaves_during_the_click_keeps_nobody_from_hearing()
    {
        using var screen = new ScreenHost($$""" "A": { {{button}} } """);
        var heard = new List<int>();
        screen.Game.Do(() =>
        {
            var clicks = screen.Get<Button>("A").Clicks;
            // Declared first because the handler refers to itself in order to remove itself.
            Action first = null!;
            first = () =>
            {
                heard.Add(1);
                clicks.Remove(first);
                clicks.Add(() => heard.Add(3));
            };
            clicks.Add(first);
            // Added a second time on purpose: it still has to be heard only once.
            clicks.Add(first);
            clicks.AddOnce(() => heard.Add(2));
        });

        screen.Tap("A");
        // The 3 is missing, since a handler added during a call waits for the next one; the 2 must
        // come although a handler before it has just left.
        Assert.Equal([1, 2], heard);

        screen.Tap("A");
        // The second tap adds only the 3: the first handler removed itself, and AddOnce let go of
        // the other after one call.
        Assert.Equal([1, 2, 3], heard);
    }

    /// <summary>
    /// Both buttons lie on the same spot and differ only in the words added. With equal depth the
    /// later one wins. A higher depth comes first, but a panel's depth outweighs that of widgets,
    /// so 2 on the panel beats 5 on the widget. A button without collider or with alpha 0 lets the
    /// pointer through.
    /// </summary>
    [Theory]
    [InlineData("", "", "Front")]
    [InlineData("", """, "WidgetCollider": { "enabled": false }""", "Back")]
    [InlineData(""", "depth": 1""", "", "Back")]
    [InlineData(""", "Panel": { "depth": 2 }""", """, "depth": 5""", "Back")]
    [InlineData("", """, "Panel": { "depth": -1 }""", "Back")]
    [InlineData("", """, "alpha": 0""", "Back")]
    public void The_front_most_button_answers(string back, string front, string expected)
    {
        using var screen = new ScreenHost($$""" "Back": { {{button}}{{back}} }, "Front": { {{button}}{{front}} } """);

        screen.Tap("Back");

        Assert.Equal(["down", "up", "click"], screen.Get<PointerNotes>(expected).Heard);
        Assert.Empty(screen.Get<PointerNotes>(expected == "Back" ? "Front" : "Back").Heard);
    }

    [Fact]
    public void What_no_widget_takes_goes_to_the_one_receiver_and_what_began_on_a_widget_does_not()
    {
        using var screen = new ScreenHost($$""" "A": { {{button}} }, "World": { "PointerNotes": {} } """);
        var world = screen.Get<PointerNotes>("World");
        screen.Game.Do(() => Pointer.FallThrough = world);

        // The button is 50 wide and stands in the middle, so this point near the corner hits no
        // widget.
        screen.Point(new(20, 20), true);
        screen.Point(new(20, 20), false);
        Assert.Equal(["down", "up", "click"], world.Heard);

        screen.Drag("A", new(300, 0));
        // Still the three entries from before: the drag began on A and belongs to it, even though
        // it ends far outside.
        Assert.Equal(3, world.Heard.Count);
    }

    [Fact]
    public void The_second_half_of_a_double_click_reaches_only_what_the_first_one_was_meant_for()
    {
        using var screen = new ScreenHost($$""" "Page": { {{button}} }, "Behind": { {{button}}, "depth": -1 } """);
        var page = screen.Get<PointerNotes>("Page");
        var behind = screen.Get<PointerNotes>("Behind");
        screen.Tap("Page");
        screen.Tap("Page");
        Assert.Equal(2, page.Heard.Count(static heard => heard == "click"));

        screen.Game.Do(() => page.Object.ActiveSelf = false);
        // Follows at once upon a tap in the same place, so it counts as the rest of a double click
        // meant for the page, and the button behind hears not even the press.
        screen.Tap("Behind");
        Assert.Empty(behind.Heard);

        // A drag cannot be the second half of a double click, so it is let through without
        // waiting.
        screen.Drag("Behind", new(60, 0));
        Assert.Contains("drag", behind.Heard);

        // Lets the time for a double click pass, after which a tap is a new one.
        screen.Game.Run(0.5f);
        screen.Tap("Behind");
        Assert.Equal("click", behind.Heard[^1]);
    }

    [Fact]
    public void Widgets_work_while_the_game_is_paused()
    {
        using var screen = new ScreenHost($$""" "A": { {{button}} } """);
        screen.Game.Do(() => Time.Scale = 0);

        screen.Tap("A");

        Assert.Contains("click", screen.Get<PointerNotes>("A").Heard);
    }

    [Fact]
    public void A_slider_follows_the_finger_and_of_a_group_of_toggles_one_is_on()
    {
        using var screen = new ScreenHost("""
            "Slider": { "size": [200, 20], "Slider": { "value": 0.5, "steps": 5 } },
            "A": { "size": 20, "y": 100, "Toggle": { "on": true, "group": 1 } }, "B": { "size": 20, "y": 200, "Toggle": { "group": 1 } }
            """);
        var slider = screen.Get<Slider>("Slider");
        int changes = 0;
        screen.Game.Do(() => slider.Changed.Add(() => changes++));

        screen.Drag("Slider", new(60, 0));
        // Five steps are 0, 0.25, 0.5, 0.75 and 1. Dragging 60 of 200 units adds 0.3 to 0.5, and
        // 0.8 is rounded to 0.75. The change is told once, not with each movement.
        Assert.Equal(0.75f, slider.Value);
        Assert.Equal(1, changes);

        var middle = screen.On("Slider");
        screen.Point(middle, true);
        screen.Game.Do(() => slider.Object.ActiveSelf = false); // its page closes under the finger
        screen.Point(middle + new Vector2(90, 0), true);
        screen.Point(middle, false);
        // The press in the middle had set 0.5. The movement by 90 came after the slider was hidden
        // and must not count.
        Assert.Equal(0.5f, slider.Value);
        screen.Game.Do(() => slider.Object.ActiveSelf = true);

        screen.Tap("B");
        // The second tap on the toggle that is on must not switch it off, or the group would have
        // none.
        screen.Tap("B");
        Assert.Equal((false, true), (screen.Get<Toggle>("A").Value, screen.Get<Toggle>("B").Value));
    }

    [Fact]
    public void A_list_scrolls_by_drag_wheel_and_bar_and_comes_back_from_beyond_its_end()
    {
        string lines = string.Join(", ", Enumerable.Range(0, 20)
            .Select(i => $$""" "{{i}}": { "size": [200, 40], "sprite": "glass", "Button": {}, "PointerNotes": {} } """));
        using var screen = new ScreenHost($$"""
            "List": { "size": [200, 200], "Panel": { "clip": true }, "ScrollView": { "verticalBar": "Bar" }, "children": {
              "Lines": { "left": 0, "top": 0, "Grid": { "cell": [200, 40], "perLine": 1 }, "children": { {{lines}} } },
              "Bar": { "right": 0, "size": [8, 200], "Slider": { "isVertical": true, "value": 0 } } } },
            "Beside": { "size": 50, "x": 300, "DragScroll": { "scrollView": "List" } }
            """);
        var list = screen.Get<ScrollView>("List");
        var bar = screen.Get<Slider>("List/Bar");
        Assert.True(screen.Game.Do(() => list.NeedsVerticalScrolling));

        screen.Drag("List/Lines/2", new(0, 80));
        Assert.True(list.Scrolled.Y >= 80);
        // A press that turns into a drag scrolls the list and is no longer a click on the line
        // beneath it.
        Assert.DoesNotContain("click", screen.Get<PointerNotes>("List/Lines/2").Heard);
        Assert.True(bar.Value > 0);

        screen.Game.Do(() => bar.Value = 1);
        screen.Game.Run(1);
        float end = list.Scrolled.Y;
        // Twenty lines of 40 make 800, of which 200 are visible. That leaves 600 to scroll, and
        // the list allows 12 more beyond its last line.
        Assert.Equal(612, end, 1f);

        screen.Drag("List", new(0, 90));
        Assert.True(list.Scrolled.Y > end);
        screen.Game.Run(2);
        Assert.Equal(end, list.Scrolled.Y, 1f);

        screen.Game.Do(() => screen.Get<Widget>("List").height = 300);
        screen.Game.Run(1);
        // A higher list has less to scroll, so the old offset lies beyond the new end. It has come
        // back if limiting it again changes nothing.
        Assert.Equal(screen.Game.Do(() => list.Within(list.Scrolled)), list.Scrolled);

        screen.Game.Do(list.ResetPosition);
        Assert.Equal(0, bar.Value);

        // This widget lies outside the list and hands its drag on through DragScroll.
        screen.Drag("Beside", new(0, 80));
        Assert.True(list.Scrolled.Y >= 80);

        // A line may go while it is dragged, and all but a few.
        screen.Game.Do(list.ResetPosition);
        screen.Down("List/Lines/2");
        screen.Point(new(400, 500), true);
        screen.Game.Do(() => Objects.Destroy(screen.Get<Button>("List/Lines/2").Object));
        // The finger is lifted after its line was destroyed; neither this nor what follows may
        // fail or leave the list held.
        screen.Point(new(400, 500), false);
        screen.Game.Do(list.ResetPosition);
        screen.Game.Do(() => list.GlideTo(new(0, 100)));
        screen.Game.Run(1);
        Assert.Equal(100, list.Scrolled.Y);
        screen.Game.Do(() =>
        {
            var lines = screen.Get<Grid>("List/Lines");
            // Destroyed at once, from a copy of the children, so that Reposition already sees only
            // the three that stay.
            foreach (var line in lines.Object.Children.Skip(3).ToArray()) Objects.DestroyNow(line);
            lines.Reposition();
        });
        screen.Game.Run(1);
        // Three lines need 120 of the 300 units, so nothing is left to scroll: the list returns to
        // its beginning and the bar hides.
        Assert.Equal((0, false), (list.Scrolled.Y, bar.Object.ActiveSelf));
    }

    [Fact]
    public void A_window_that_grows_under_a_finger_drags_nothing()
    {
        using var screen = new ScreenHost("""
            "List": { "size": [200, 200], "Panel": {}, "ScrollView": {}, "children": { "Long": { "sprite": "plain", "size": [200, 900], "top": 0 } } }
            """);
        var list = screen.Get<ScrollView>("List");
        screen.Point(new(640, 340), true);
        screen.Point(new(640, 360), true);
        screen.Game.Do(static () => Screen.Resize(1280, 960));
        // The height grew by 240 and so did y: 720 - 360 and 960 - 600 are both 360. Only the
        // distance from the upper edge says whether the finger moved.
        screen.Point(new(640, 600), true); // still as far from the upper edge
        Assert.Equal(new(0, 20), list.Scrolled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_scrolls_a_row_that_still_moves_gets_where_he_wants(bool glidesFirst)
    {
        using var screen = new ScreenHost("""
            "Row": { "size": [200, 100], "Panel": { "clip": true }, "ScrollView": { "horizontal": true, "vertical": false }, "children": {
              "Items": { "left": 0, "top": 0, "CentreOnChild": {}, "children": { "Near": { "sprite": "plain", "size": 50 }, "Third": { "sprite": "plain", "size": 50, "x": 300 }, "Last": { "sprite": "plain", "size": 50, "x": 900 } } } } }
            """);
        var row = screen.Get<ScrollView>("Row");
        // Two ways to move the same row: straight to an offset, or to the one that brings "Third"
        // to the middle. Each is tried as the one that interrupts the other.
        Action glide = () => row.GlideTo(new(-700, 0)), centre = () => screen.Get<CentreOnChild>("Row/Items").CentreOn(screen.Get<Widget>("Row/Items/Third").Object);
        screen.Game.Do(glidesFirst ? glide : centre);
        // A few frames only, so that the first movement is still under way when the second begins.
        screen.Game.Frames(5);
        screen.Game.Do(glidesFirst ? centre : glide);
        screen.Game.Run(2);
        float end = screen.Game.Do(() => row.Scrolled.X);
        // The later wish has to win. Centring ends near the offset of "Third", well away from
        // -700, while the glide ends exactly at its target.
        if (glidesFirst) Assert.InRange(end, -350, -200);
        else Assert.Equal(-700, end);
    }
}
