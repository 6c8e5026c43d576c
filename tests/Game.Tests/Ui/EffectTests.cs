namespace PexloGames.Tests;

public class EffectTests
{
    [Fact]
    public void A_toggle_opens_and_closes_with_each_tap_and_its_effects_follow()
    {
        using var ui = new InterfaceHost("""
            "Switch": { "size": 40, "Button": {}, "ToggleEffectEventEmitter": { "closeOnStart": true }, "children": {
                "Glow": { "sprite": "round", "size": 40, "GraphicEffectEventListener": {}, "ToggleEffectAlpha": {} },
                "Icon": { "sprite": "round", "size": 40, "GraphicEffectEventListener": {}, "ToggleEffectDesaturate": {}, "ToggleEffectSwapSprite": { "activeSprite": "plain", "inactiveSprite": "round" } } } }
            """);
        var toggle = ui.Get<ToggleEffectEventEmitter>("Switch");
        ui.Game.Run(0.5f);
        Assert.Equal((false, 0.1f, "round", true), State());

        ui.Do(() => { ui.Get<Button>("Switch").Click(); toggle.OnClick(); });
        ui.Game.Run(0.5f);
        Assert.Equal((true, 0.6f, "plain", false), State());

        ui.Do(toggle.OnClickSetOn);
        ui.Game.Run(0.5f);
        Assert.True(toggle.IsOpen);

        ui.Do(toggle.CloseImmediate);
        ui.Game.Run(0.5f);
        Assert.Equal((false, 0.1f, "round", true), State());

        (bool, float, string, bool) State() =>
            (toggle.IsOpen, MathF.Round(ui.Get<Widget>("Switch/Glow").alpha, 3), ui.Get<Sprite>("Switch/Icon").sprite,
                ui.Get<Sprite>("Switch/Icon").material is not null);
    }

    [Fact]
    public void Waiting_dots_run_each_time_that_they_appear()
    {
        using var ui = new InterfaceHost(""" "Dots": { "text": "...", "DotDotDot": {} } """);
        for (int time = 0; time < 2; time++)
        {
            ui.Do(() => ui.Find("Dots").ActiveSelf = false);
            ui.Do(() => ui.Find("Dots").ActiveSelf = true);
            ui.Game.Run(3.5f);
            Assert.True(ui.Get<Typewriter>("Dots").IsWriting);
            ui.Game.Run(1.5f);
            Assert.False(ui.Get<Typewriter>("Dots").IsWriting);
        }
    }

    [Fact]
    public void A_pressed_button_comes_back_to_where_its_list_has_put_it()
    {
        using var ui = new InterfaceHost("""
            "List": { "size": 200, "Grid": { "cell": [50, 50] }, "children": { "First": { "size": 50 },
                "Second": { "size": 50, "Button": {}, "ButtonEffectEventEmitter": {}, "GraphicEffectEventListener": {}, "ButtonEffectDisplace": {}, "ButtonEffectScale": {} } } }
            """);
        float X() => ui.Find("List/Second").LocalPosition.X;
        float Y() => ui.Find("List/Second").LocalPosition.Y;
        Assert.Equal((-25, 75), (X(), Y()));

        ui.Do(() => { ui.Find("List/First").ActiveSelf = false; ui.Get<Grid>("List").Reposition(); });
        ui.Do(() => Pointer.Press(ui.Find("List/Second"), true));
        ui.Game.Run(0.5f);
        Assert.Equal(72, Y(), 0.01);
        Assert.Equal(1.1, ui.Find("List/Second").LocalScale.X, 0.01);

        ui.Do(() => Pointer.Press(ui.Find("List/Second"), false));
        ui.Game.Run(0.5f);
        Assert.Equal((-75, 75), (X(), Y()));

        ui.Do(() => Pointer.Press(ui.Find("List/Second"), true));
        ui.Game.Run(0.05f);
        ui.Do(() => ui.Find("List/Second").ActiveSelf = false);
        Assert.Equal(75, Y());
        ui.Do(() => ui.Find("List/Second").ActiveSelf = true);
        Assert.Equal(1, ui.Find("List/Second").LocalScale.X);
    }

    [Fact]
    public void A_group_moved_by_effects_tells_when_they_are_done()
    {
        using var ui = new InterfaceHost("""
            "Group": { "GraphicEffectUIParent": {}, "UIParentEventEmitter": {}, "children": {
                "Shelf": { "size": [100, 100], "children": { "Slider": { "size": [50, 100], "Anchors": { "left": { "target": "Shelf" }, "right": { "target": "Shelf" } } } } },
                "Fold": { "GraphicEffectEventListener": {}, "FoldoutEffectSlide": { "foldoutSlider": "Slider", "direction": 1 } },
                "Picture": { "size": 50, "GraphicEffectEventListener": {}, "ParentViewEffectGeneric": {} } } },
            "Still": { "GraphicEffectUIParent": {}, "UIParentEventEmitter": {} }
            """);
        ui.Game.Run(1);
        var group = ui.Get<GraphicEffectUIParent>("Group");
        Assert.Equal((0, 0), Seen());

        ui.Do(() => { group.Show(); ui.Get<GraphicEffectUIParent>("Still").Show(); });
        Assert.False(ui.Get<GraphicEffectUIParent>("Still").IsAnimating);
        ui.Game.Run(0.7f);
        Assert.True(group.IsAnimating);
        ui.Game.Run(0.1f);
        Assert.False(group.IsAnimating);
        Assert.Equal((1, 100), Seen());

        (float Alpha, float Width) Seen() =>
            ui.Game.Do(() => (ui.Get<Widget>("Group/Picture").alpha, MathF.Round(ui.Get<Widget>("Group/Shelf/Slider").Size.X)));
    }

    [Fact]
    public void What_cannot_be_had_is_grey_until_it_can()
    {
        using var ui = new InterfaceHost(""" "Icon": { "sprite": "round", "size": 40, "IconEffectGrayscale": {} } """);
        var grey = ui.Get<IconEffectGrayscale>("Icon");
        var sprite = ui.Get<Sprite>("Icon");

        ui.Do(() => { Time.Scale = 0; grey.SetActive(true, isImmediate: true); }); // as on a page that is opened during a lesson
        ui.Game.Frames(2);
        Assert.Equal((0.5f, true), (sprite.alpha, sprite.material is not null));

        ui.Do(() => { Time.Scale = 1; grey.SetActive(true, true); grey.SetActive(false, false); });
        ui.Game.Run(0.5f);
        Assert.Equal((1, false), (sprite.alpha, sprite.material is not null));
    }
}
