/*
 * Keeps an objective's descriptive fields in the protected preferences, one integer per field.
 * Reflection picks the public fields that the concrete class itself declares, so a new field of a
 * supported type is saved without further code. Amount and progress are not stored here but passed
 * to Load.
 */
using System.Globalization;
using System.Reflection;

namespace PexloGames;

public partial class QuestObjective
{
    public const int DATA_MISSING = -1;

    /// <summary>The fields that describe the objective besides its amount. Only simple types are saved.</summary>
    IEnumerable<FieldInfo> Wishes => GetType().GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .Where(static wish => wish.FieldType is { IsPrimitive: true } or { IsEnum: true }
            || Array.IndexOf([typeof(CharacterData), typeof(CraftableItem), typeof(CraftingRecipe)], wish.FieldType) >= 0);

    public virtual void Build(int index, float difficulty) => Index = index;

    /// <summary>
    /// The index must be set before the fields are read, because it is part of their keys. A
    /// missing key is logged and leaves its field as it was.
    /// </summary>
    public void Load(int index, int reqQuantity, int progress)
    {
        (Index, requiredProgress, Progress) = (index, reqQuantity, progress);
        foreach (var wish in Wishes)
        {
            if (Preferences.Protected.Has(KeyOf(wish))) wish.SetValue(this, ValueOf(Preferences.Protected.GetInt(KeyOf(wish)), wish.FieldType));
            else Debug.LogError($"{KeyOf(wish)} is missing");
        }
        // Comes last, when the fields are restored.
        SetName();
    }

    public void Save() => Preferences.SaveTogether(() =>
    {
        foreach (var wish in Wishes) Preferences.Protected.SetInt(KeyOf(wish), NumberOf(wish.GetValue(this)));
    });

    /// <summary>
    /// Deletes the keys of the present Index only, so call it before the index changes.
    /// </summary>
    public void Clear()
    {
        foreach (var wish in Wishes) Preferences.Protected.Delete(KeyOf(wish));
    }

    /// <summary>
    /// Type T with index 2 and field f gives "DailyT_2f". Renaming a class or field therefore loses
    /// its saved value.
    /// </summary>
    string KeyOf(FieldInfo wish) => $"Daily{GetType().Name}_{Index}{wish.Name}";

    static int NumberOf(object? wish) => wish switch
    {
        null => DATA_MISSING,
        CharacterData kind => kind.ID,
        CraftableItem item => (int)item.craftable,
        CraftingRecipe recipe => recipe.ID,
        _ => Convert.ToInt32(wish, CultureInfo.InvariantCulture),
    };

    /// <summary>
    /// Reverses NumberOf, and must handle the same types: assets are looked up by their number,
    /// while a bool comes back from 1 or 0.
    /// </summary>
    static object? ValueOf(int number, Type kind) =>
        kind == typeof(CharacterData) ? CharacterDataContainer.GetCharacterData(number)
        : kind == typeof(CraftableItem) ? CraftingData.Instance?.CraftingResourcesAndCraftables.GetItem((CraftingResourcesAndCraftableKeys)number)
        : kind == typeof(CraftingRecipe) ? CraftingData.Instance?.Recipes.GetRecipe(number)
        : kind.IsEnum ? Enum.ToObject(kind, number) : Convert.ChangeType(number, kind, CultureInfo.InvariantCulture);
}
