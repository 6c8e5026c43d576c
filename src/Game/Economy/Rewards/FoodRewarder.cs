namespace PexloGames;

/// <summary>Gives the player food for defeated dinosaurs.</summary>
[Order(Created = -800)]
public sealed class FoodRewarder : Component
{
    public const float MULTIPLAYER_FOOD_SCALE = 0.2f;

    static readonly PerGame<FoodRewarder?> instance = new(() => null);

    public static FoodRewarder Instance => instance.Value.Alive()!;

    /// <summary>Kinds that cost more food to raise also give more.</summary>
    public static int FoodFor(DinoBlueprint dino) =>
        (int)MathF.Ceiling(dino.characterData.foodCostFactor * DinoLevelProgressionData.Instance.BaseFoodPerDinoKilledByLevel[dino.Level - 1]);

    public void RewardFood(Dino dino) => Pay(FoodFor(dino.dinoBlueprint!), dino.Object);

    public void RewardFoodPVP(Dino dino) => Pay(Math.Max(1, (int)(FoodFor(dino.dinoBlueprint!) * MULTIPLAYER_FOOD_SCALE)), dino.Object);

    public void RewardFood(int amount) => Pay(amount, null);

    protected override void OnCreated() => instance.Value = this;

    /// <summary>The counter floats over the given object, or over the player if there is none.</summary>
    static void Pay(int amount, SceneObject? over)
    {
        var food = SupplyContainer.Instance.Meat;
        ResourceCollectionEmitter.SpawnCounter(food, amount, over);
        food.AddSupply(amount, true);
    }
}
