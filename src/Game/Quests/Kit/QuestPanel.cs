/*
 * Holds the widgets of an objective's card and builds the named parameters that fill its localized
 * text. The Generate methods all end in Say, which turns each value into text.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>A card with an objective. Its text depends on the type of objective.</summary>
public sealed class QuestPanel : Component
{
    public DynamicLocalizedUILabel questDescription = null!;
    public Sprite completionIcon = null!;
    public Button goButton = null!;

    public QuestObjective? Quest { get; set; }

    public static TermParameter[] GenerateQuantityParams(int quantity) => [Say("QUANTITY", quantity)];
    /// <summary>
    /// For example, 3 and 12 give QUANTITY "3" and LEVEL "12". The names have to match the
    /// placeholders in the localized text.
    /// </summary>
    public static TermParameter[] GenerateQuantityAndLevelParams(int quantity, int level) => [Say("QUANTITY", quantity), Say("LEVEL", level)];
    public static TermParameter[] GenerateQuantityAndAnimalParams(int quantity, Species dino) => GenerateQuantityAndAnimalParams(quantity, dino.ToString());
    public static TermParameter[] GenerateQuantityAndAnimalParams(int quantity, string dino) => [Say("QUANTITY", quantity), Say("ANIMAL", dino)];
    /// <summary>
    /// The asset name goes through Terms first, whereas the string overload puts its text in
    /// unchanged.
    /// </summary>
    public static TermParameter[] GenerateQuantityAndResourceParams(int quantity, CraftableItem resource) =>
        GenerateQuantityAndResourceParams(quantity, Terms.Say(resource.AssetName));
    public static TermParameter[] GenerateQuantityAndResourceParams(int quantity, string resource) => [Say("QUANTITY", quantity), Say("RESOURCE", resource)];
    /// <summary>
    /// Without a recipe, ITEM becomes an empty text instead of failing.
    /// </summary>
    public static TermParameter[] GenerateQuantityAndItemParams(int quantity, CraftingRecipe? recipe) =>
        GenerateQuantityAndItemParams(quantity, recipe?.AssetName ?? "");
    public static TermParameter[] GenerateQuantityAndItemParams(int quantity, string item) => [Say("QUANTITY", quantity), Say("ITEM", item)];

    /// <summary>
    /// Uses the runtime class, so a BattleQuest gives "Quest_BattleQuest" and renaming the class
    /// changes the result.
    /// </summary>
    public static string CreateQuestName(QuestObjective quest) => "Quest_" + quest.GetType().Name;

    /// <summary>
    /// The invariant culture keeps numbers the same whatever the language of the device.
    /// </summary>
    static TermParameter Say(string name, object value) => new() { name = name, value = Convert.ToString(value, CultureInfo.InvariantCulture)! };
}
