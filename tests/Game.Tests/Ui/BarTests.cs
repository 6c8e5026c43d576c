namespace PexloGames.Tests;

public class BarTests
{
    static GameHost Host(string children) => new("Screen", new Dictionary<string, string>
    {
        ["scenes/Screen"] = $$"""{ "children": { "Interface": { "Interface": {}, "children": { {{children}} } } } }""",
    });

    static T Get<T>(GameHost game, string name) where T : Component => game.Do(() => Objects.Named(name)!.Get<T>()!);

    [Fact]
    public void A_bar_runs_full_and_begins_again_when_its_maximum_has_grown()
    {
        using var game = Host(""" "Bar": { "size": [100, 10], "Slider": {}, "BarDisplay": { "fractionLabel": "Words" }, "children": { "Words": { "text": "" } } } """);
        var bar = Get<BarDisplay>(game, "Bar");
        var slider = Get<Slider>(game, "Bar");
        var words = Get<Label>(game, "Bar/Words");
        List<string> heard = [];
        game.Do(() =>
        {
            bar.EndOfBarReached.Add(() => heard.Add("end"));
            bar.BarDepleted.Add(() => heard.Add("empty"));
            bar.BarUpdateComplete.Add(() => heard.Add("there"));
            bar.UpdateDisplay(90, 100);
        });
        game.Run(3);
        Assert.Equal((0.9f, "90/100"), (slider.Value, words.text));

        game.Do(() => bar.UpdateDisplay(20, 150));
        game.Frames(5);
        Assert.EndsWith("/100", words.text);

        game.Run(5);
        Assert.Equal(["there", "end", "empty", "there"], heard);
        Assert.Equal(0.1333f, slider.Value, 0.0001f);
        Assert.Equal("20/150", words.text);
    }

    [Fact]
    public void The_interface_goes_on_while_the_world_is_held()
    {
        using var game = Host("""
            "Bar": { "size": [100, 10], "Slider": {}, "BarDisplay": {} }, "Icon": { "size": 10, "sprite": "fill", "PulseSpriteColour": { "targetSprite": "" } },
            "Note": { "size": 10, "sprite": "fill", "ShakingUI": {} }
            """);
        var bar = Get<BarDisplay>(game, "Bar");
        var (icon, note) = (Get<Sprite>(game, "Icon"), Get<Sprite>(game, "Note"));
        game.Do(() =>
        {
            Time.Scale = 0;
            bar.UpdateDisplay(90, 100);
            icon.Object.Get<PulseSpriteColour>()!.StartPulse();
        });
        var (colour, lean) = (icon.Colour, note.Object.LocalRotation);
        game.Run(2.2f);

        Assert.Equal(0.9f, bar.Object.Get<Slider>()!.Value, 0.01f);
        Assert.NotEqual(colour, icon.Colour);
        Assert.NotEqual(lean, note.Object.LocalRotation);
    }

    [Fact]
    public void A_bar_of_nothing_is_empty()
    {
        using var game = Host(""" "Bar": { "size": [100, 10], "Slider": {}, "BarDisplay": {} } """);
        var bar = Get<BarDisplay>(game, "Bar");

        game.Do(() => bar.UpdateDisplayQuick(5, 0));
        game.Do(() => bar.UpdateDisplay(5, 0));
        game.Frames(2);

        Assert.Equal(0, bar.currentPercentValue);
    }

    [Fact]
    public void A_loss_leaves_the_fill_at_once_and_the_lead_trails_behind()
    {
        using var game = Host(""" "Bar": { "DelayedBarDisplay": {}, "children": { "GrooveSprite": { "sprite": "track" }, "LeadSprite": { "sprite": "fill" }, "FillSprite": { "sprite": "fill" } } } """);
        var bar = Get<DelayedBarDisplay>(game, "Bar");
        int complete = 0;
        game.Do(() =>
        {
            bar.OnBarCompleteVisual.Add(() => complete++);
            bar.SetValue(10, 10);
        });
        game.Run(1.2f);
        Assert.Equal((1, 1, 1, false), (bar.leadSprite.fillAmount, bar.fillSprite.fillAmount, complete, bar.IsAnimating));

        game.Do(() => bar.SetValue(4, 10));
        game.Run(0.5f);
        Assert.Equal((1, 0.4f, true), (bar.leadSprite.fillAmount, bar.fillSprite.fillAmount, bar.IsAnimating));

        game.Run(0.7f);
        Assert.Equal(0.4f, bar.leadSprite.fillAmount, 0.001f);
        Assert.False(bar.IsAnimating);
    }

    [Theory]
    [InlineData(0.55f, 5, "55%")]
    [InlineData(0.05f, 0, " 5%")]
    [InlineData(1, 10, "100%")]
    public void Pips_light_up_one_by_one(float value, int lit, string percent)
    {
        string pips = string.Join(", ", Enumerable.Range(0, 10).Select(i => $$""" "{{i}}": { "sprite": "pip" } """));
        using var game = Host($$""" "Bar": { "SpriteProgressBar": { "pips": "Pips/*", "valueLabel": "Words" }, "children": { "Pips": { "children": { {{pips}} } }, "Words": { "text": "" } } } """);
        var bar = Get<SpriteProgressBar>(game, "Bar");

        game.Do(() => bar.SetValue(value));
        game.Run(0.7f);

        Assert.Equal((lit, percent), (bar.pips.Count(pip => pip.sprite == bar.activeSprite), bar.valueLabel!.text));
    }

    [Theory]
    [InlineData(1000, 1100, 0.5f, "1,100")]
    [InlineData(0, 50, 5, "50")]
    [InlineData(int.MaxValue - 100, int.MaxValue - 1, 0.5f, "2,147,483,646")]
    public void A_number_counts_to_its_new_value(int from, int to, float seconds, string written)
    {
        using var game = Host(""" "Gold": { "text": "", "NumberDisplayLabel": {} } """);
        var label = Get<NumberDisplayLabel>(game, "Gold");
        game.Do(() => TimeScaleUtility.Pause(label)); // a page can be opened while a lesson holds the world still
        game.Do(() => label.UpdateDisplay(from, to, instantly: false));

        game.Run(seconds - 0.1f);
        Assert.True(label.isLerping);

        game.Run(0.2f);
        Assert.Equal((false, written), (label.isLerping, Get<Label>(game, "Gold").text));
    }

    [Fact]
    public void A_price_follows_the_language()
    {
        using var game = new GameHost();
        var price = game.Do(static () => Objects.Create<Label>());
        game.Do(() => NumberDisplayLabel.Show(price, 1000));
        game.Frames(1);
        Assert.Equal("1,000", price.text);

        game.Do(() => Languages.Set("Deutsch"));
        Assert.Equal("1.000", price.text);
    }

    [Fact]
    public void A_counting_number_that_is_switched_off_shows_its_goal()
    {
        using var game = Host(""" "Gold": { "text": "", "NumberDisplayLabel": {} } """);
        var label = Get<NumberDisplayLabel>(game, "Gold");
        bool hasStopped = false;
        game.Do(() => label.StoppedLerping.Add(() => hasStopped = true));

        game.Do(() => label.UpdateDisplay(100, 101, instantly: false)); // a short count, which would end in the middle of the long one
        game.Do(() => label.UpdateDisplay(0, 50, instantly: false));
        game.Run(1);
        game.Do(() => label.Object.ActiveSelf = false);

        Assert.Equal((true, "50"), (hasStopped, label.Object.Get<Label>()!.text));
    }
}
