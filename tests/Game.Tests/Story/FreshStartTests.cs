using static PexloGames.CraftingResourcesAndCraftableKeys;

namespace PexloGames.Tests;

/// <summary>A player may sell his only dinosaur. With nothing but what he gathers by hand he gets back into a saddle.</summary>
public sealed class FreshStartTests : IDisposable
{
    readonly GameHost game = GameHost.InBase(learns: true, withHerds: true);

    static CraftableContainer Bag => CraftingData.Instance!.CraftingResourcesAndCraftables;
    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;

    public void Dispose() => game.Dispose();

    /// <summary>In his first tasks nobody buys it, but an older save may be without it.</summary>
    [Theory]
    [InlineData(1, 4, "Feed a Triceratops to level 2"), InlineData(3, 3, "Ride to the tall grass")]
    public void Who_has_lost_his_only_dinosaur_and_spent_everything_rides_again(int rank, int group, string nextObjective)
    {
        game.Do(() =>
        {
            Keeping.Give("TriceratopsA").CurrentHealth = 1;
            if (rank > 1) OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            Story.SetCurrentQuestGroupIndex(group);
        });
        WaitForQuiet();
        game.Do(static () =>
        {
            HabitatManager.Instance.RemoveDino(TutorialDino.First!);
            SupplyContainer.Instance.Gold.Amount = SupplyContainer.Instance.Gems.Amount = Bag.GetItem(BASIC_TAMER)!.Amount = 0;
            foreach (var gathered in new[] { IRON, EMBER, HERB }) Bag.AddAmount(gathered, 50);
        });

        game.Do(static () => DevConsole.Instance!.Invisible(1)); // one of the herd might feel disturbed
        Tame("Habitat");
        Tame("Sell"); // it pays for the saddle
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named("Village square")!)); // on foot the herd would be his end
        Make(TRICERATOPS_SADDLE);
        WaitForQuiet();
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(1);
        for (int press = 0; press < 2; press++) // the saddle goes on, then the rider
        {
            game.Player.Click(game.Do(static () => DinoIndexViewParent.instance!.dinoPreviewer.rideButton.Object.Path));
            game.Run(2);
        }
        Assert.Equal((true, nextObjective), game.Do(static () => (Game.CurrentMountedDino?.dinoBlueprint?.IsSaddled == true,
            Story.GetCurrentQuestObjective()!.AssetName)));
    }

    static bool IsEasyToTame(Dino dino) => dino is { species: Species.Triceratops, IsCaptured: false }
        && TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(dino.dinoBlueprint!) == Bag.GetItem(BASIC_TAMER);

    void GoTo(Func<Vector3> place) => game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = place() }));

    void Make(CraftingResourcesAndCraftableKeys item) =>
        game.Do(() => Objects.First<CraftingController>()!.Craft(CraftingData.Instance!.Recipes.GetItemRecipe(item)!, null));

    /// <summary>One of the herd in the home valley.</summary>
    void Tame(string answer)
    {
        for (int i = 0; i < 6; i++) Make(BASIC_TAMER);
        WaitForQuiet(); // of the new ranks
        GoTo(static () => Objects.Named("Triceratops herd")!.Position + 45 * Vector3.UnitX);
        game.Run(3);
        GoTo(static () =>
        {
            var player = Game.LocalRider!.Object.Position;
            var wild = Objects.All<Dino>().Where(IsEasyToTame).Select(static dino => dino.Object.Position).MinBy(place => Vector3.Distance(place, player));
            return wild + 14 * (player - wild).Normalised(); // it attacks who comes nearer
        });
        game.Run(0.5f);
        game.Player.Press(Key.Space);
        game.Run(3);
        for (int i = 0; i < 5 && game.Do(static () => TamingStateMachine.instance!.CurrentState) != TamingStateName.Success; i++)
        {
            game.Player.Click("Catching/Throw");
            game.Run(3);
        }
        game.Run(4);
        game.Player.Click("CaptureSuccess/Sheet/Answers/" + answer);
        game.Run(1);
        if (answer != "Sell") return;

        game.Player.Click("Confirm/Sheet/Answers/AcceptButton");
        game.Run(1);
    }

    void WaitForQuiet()
    {
        for (int i = 0; i < 6; i++)
        {
            game.Run(1.5f);
            game.Do(static () =>
            {
                if (DialogueManager.Instance!.IsRunning) DialogueManager.Instance.StopConversationInstant();
                else MainSceneUIManager.Instance!.ClearAllPopups();
            });
        }
    }
}
