namespace PexloGames.Tests;

public sealed class PayingWithGemsTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();
    int bought, declined;

    public void Dispose() => game.Dispose();

    Supply Gold => game.Do(() => SupplyContainer.Instance.Gold);
    Supply Gems => game.Do(() => SupplyContainer.Instance.Gems);

    NeedMoreCurrencyPopup AskFor(int gold, int owned, int gems)
    {
        var popup = game.Do(() =>
        {
            (Gold.Amount, Gems.Amount) = (owned, gems);
            return OversightModel.Instance.ShowNeedMoreCurrencyDialog(() => bought++, Decline, Gold, gold, "DialogueBody_NeedMoreGold",
                showCurrencyParents: true);
        });
        game.Run(1);
        return popup;
    }

    void Decline()
    {
        declined++;
        Tell.Player("He said no");
    }

    [Theory]
    [InlineData(380, 1), InlineData(379, 2), InlineData(600, 1)]
    public void What_is_missing_costs_gems_and_what_there_is_goes_too(int owned, int price)
    {
        Assert.Equal(price, AskFor(500, owned, 20).gemCost);
        game.Do(() =>
        {
            var spend = Objects.First<NeedMoreCurrencyPopup>()!.spendButton;
            spend.Clicks.Run();
            spend.Clicks.Run();
        });
        Assert.Equal((Math.Max(0, owned - 500), 20 - price, 1, 0), (Gold.Amount, Gems.Amount, bought, declined));
        game.Run(3);
        Assert.Null(game.Do(() => Objects.First<NeedMoreCurrencyPopup>()));
    }

    [Fact]
    public void Without_enough_gems_nothing_happens_and_the_game_goes_on()
    {
        var popup = AskFor(5000, 0, 3);
        Assert.Equal((true, "Every new rank brings silver, and so does every dinosaur you sell"), game.Do(() => (popup.makeOneLabel.IsActive, popup.makeOneLabel.text)));
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Spend");
        game.Run(1);
        Assert.Equal((0, 3, 0, false), (Gold.Amount, Gems.Amount, bought, popup.Showing));
        Assert.StartsWith("Not enough gems!", game.Told);
        Assert.Null(game.Do(() => MainSceneUIManager.Instance!.CurrentPopup));
        Assert.False(game.Do(() => GameCamera.Instance!.InputDisabled));
        Assert.Equal(1, declined);
    }

    [Fact]
    public void For_what_can_not_be_built_any_more_when_he_answers_he_pays_nothing()
    {
        game.Do(() =>
        {
            Gems.Amount = 5000;
            var homes = HabitatManager.Instance;
            Objects.First<CraftingController>()!.Craft(CraftingData.Instance!.Recipes.GetHabitatRecipe(HabitatClass.A)!, null);
            while (homes.CanBuildHabitat()) homes.BuildHabitatInstantly(HabitatClass.B);
        });
        game.Run(1);
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Spend");
        game.Run(1);
        Assert.Equal((5000, null), (Gems.Amount, game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup)));
    }

    [Fact]
    public void Whoever_has_declined_pays_nothing_while_the_question_leaves()
    {
        AskFor(500, 0, 20);
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Close");
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Spend");
        Assert.Equal((20, 0, 1), (Gems.Amount, bought, declined));
    }

    /// <summary>He may have stopped the time for it.</summary>
    [Fact]
    public void Whoever_asked_hears_that_the_question_is_gone_whatever_closed_it()
    {
        AskFor(500, 0, 20);
        game.Do(() => UIFramework.Instance!.SpawnDialogPopup(UIFramework.Instance.systemConfirmPopup));
        game.Run(1);
        Assert.Equal(0, declined); // it comes back
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        Assert.Equal((1, 0), (declined, bought));
        game.Run(3);
        Assert.Null(game.Do(() => Objects.First<NeedMoreCurrencyPopup>()));
    }
}
