namespace PexloGames.Tests;

public class GainTests
{
    static (InterfaceHost Host, SceneObject Place) Open()
    {
        var host = new InterfaceHost(""" "World": { "template": "ui/hud/OverWorld" } """);
        var place = host.Game.Do(() => new SceneObject("Place") { LocalPosition = new(0, 0, 5) });
        return (host, place);
    }

    static Supply Load(InterfaceHost host, string path, int amount) => host.Game.Do(() =>
    {
        var supply = Assets.Load<Supply>(path)!;
        supply.Initialize(amount);
        return supply;
    });

    static List<ResourceOverlayEmissionBehaviour> Living(InterfaceHost host) => host.Game.Do(() => ResourceCollectionEmitter.allActiveSupplyUI.ToList());

    [Theory]
    [InlineData(25)]
    [InlineData(1)]
    [InlineData(0)]
    public void A_gain_is_counted_up_and_handed_over_to_what_there_was(int gained)
    {
        var (host, place) = Open();
        using var _ = host;
        var gems = Load(host, "supplies/Gems", 100);
        host.Do(() => ResourceCollectionEmitter.SpawnCounter(gems, gained, place));
        var counter = Assert.Single(Living(host));
        List<string> counts = [];
        for (int i = 0; i < 600 && counter.IsAlive; i++)
        {
            if (counts.LastOrDefault() != counter.counterLabel.text) counts.Add(counter.counterLabel.text);
            host.Game.Frames(1);
        }

        string[] expected = gained == 25 ? ["+10", "+20", "+25", "+15", "+5", "+4", "+3", "+2", "+1"] : [$"+{gained}"];
        Assert.Equal(expected, counts);
        Assert.Equal((100 + gained).ToString(), counter.totalLabel.text);
        Assert.Empty(Living(host));
    }

    [Fact]
    public void A_treasure_does_not_hang_over_the_road_for_longer_than_a_handful()
    {
        var (host, place) = Open();
        using var _ = host;
        var silver = Load(host, "supplies/Silver", 100_000);
        host.Do(() => ResourceCollectionEmitter.SpawnCounter(silver, 98_765, place));
        var counter = Assert.Single(Living(host));
        host.Game.Run(4.5f);
        Assert.Equal((false, "198,765"), (counter.IsAlive, counter.totalLabel.text));
    }

    [Fact]
    public void What_he_gains_before_a_talk_is_counted_once_when_it_is_over()
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, "Search the mill");
        StorySteps.HearGroup(game);
        int had = game.Do(static () =>
        {
            var food = SupplyContainer.Instance.Meat;
            int had = food.Amount;
            ResourceCollectionEmitter.SpawnCounter(food, 25);
            food.AddSupply(25, true);
            return had;
        });
        game.Run(0.5f);
        for (int talks = 0; talks < 5 && game.Do(static () => ResourceCollectionEmitter.allActiveSupplyUI.Count == 0); talks++)
        {
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
            game.Run(1);
        }
        var counter = game.Do(static () => ResourceCollectionEmitter.allActiveSupplyUI[0]);
        game.Run(5);
        Assert.Equal($"{had + 25}", counter.totalLabel.text);
    }

    [Fact]
    public void A_newer_count_of_the_same_thing_takes_the_place_of_the_old_one()
    {
        var (host, place) = Open();
        using var _ = host;
        var (gems, food) = (Load(host, "supplies/Gems", 100), Load(host, "supplies/Food", 10));

        host.Do(() =>
        {
            ResourceCollectionEmitter.SpawnCounter(gems, 5, place);
            ResourceCollectionEmitter.SpawnCounter(food, 5, place);
            ResourceCollectionEmitter.SpawnCounter(gems, -3, place);
        });
        Assert.Equal(["+1", "-3"], Living(host).Select(counter => counter.counterLabel.text));
        float[] places = host.Game.Do(() => Living(host).Select(counter => counter.displayRoot.Get<Widget>()!.x).ToArray());
        Assert.True(MathF.Abs(places[0] - places[1]) > 180); // side by side

        host.Game.Run(1.9f);
        Assert.Equal([ResourceOverlayTypes.Food], Living(host).Select(counter => counter.resourceType));
    }
}
