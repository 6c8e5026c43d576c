namespace PexloGames.Tests;

public class SupplyTests
{
    [Fact]
    public void The_purse_is_saved_from_its_first_change_on()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var purse = SupplyContainer.Instance;
            Assert.Equal((1000, 20, 50), (purse.Gold.Amount, purse.Gems.Amount, purse.Meat.Amount));
            Assert.False(Keeping.Store.Has("GoldSupply"));

            purse.Gold.UseSupply(300);
            Assert.Equal(700, Keeping.Store.GetInt("GoldSupply"));
        });

        game.Do(() => Scenes.Load("Keeping"));
        game.Frames(1);
        Assert.Equal(700, game.Do(() => SupplyContainer.Instance.Gold.Amount));
    }

    [Fact]
    public void If_the_goods_cannot_be_given_the_price_is_not_taken()
    {
        using var folder = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: folder))
        {
            game.Do(() =>
            {
                var purse = SupplyContainer.Instance;
                purse.Meat.AddSupply(1, updateLabels: true);
                Assert.Throws<InvalidOperationException>(() => Till.Pay(purse.Gems, 15, () =>
                {
                    purse.Gold.AddSupply(500, updateLabels: true);
                    Keeping.Store.SetBool("half an egg", true);
                    throw new InvalidOperationException();
                }));
                Assert.Equal((1000, 20, 51), (purse.Gold.Amount, purse.Gems.Amount, purse.Meat.Amount));
            });
            game.Run(1);
        }
        using var again = GameHost.InBase(saves: folder);
        again.Do(() =>
        {
            var purse = SupplyContainer.Instance;
            Assert.Equal((1000, 20, 51, false), (purse.Gold.Amount, purse.Gems.Amount, purse.Meat.Amount, Keeping.Store.Has("half an egg")));
        });
    }

    [Theory]
    [InlineData(0, true, 50)]
    [InlineData(-1, false, 50)]
    [InlineData(50, true, 0)]
    [InlineData(51, false, 50)]
    public void Nobody_spends_more_than_there_is(int amount, bool isSpent, int left)
    {
        var supply = new Supply { Amount = 50 };
        int timesTold = 0;
        supply.SupplyAmountChanged += (_, _) => timesTold++;

        Assert.Equal((isSpent, left), (supply.UseSupply(amount), supply.Amount));
        Assert.Equal(left == 50 ? 0 : 1, timesTold);
    }

    [Fact]
    public void Nobody_has_too_much_to_count()
    {
        var supply = new Supply { Amount = 1000 };
        supply.AddSupply(int.MaxValue, updateLabels: true);
        Assert.Equal((int.MaxValue, int.MaxValue), (supply.Amount, Supply.Stored(unchecked(int.MaxValue + 1000))));
    }

    [Theory]
    [InlineData(80, 100)]
    [InlineData(120, 120)]
    public void A_limit_takes_nothing_away(int before, int after)
    {
        var supply = new Supply { Amount = before };
        supply.AddSupplyWithMaxLimit(50, 100);
        Assert.Equal(after, supply.Amount);
    }
}
