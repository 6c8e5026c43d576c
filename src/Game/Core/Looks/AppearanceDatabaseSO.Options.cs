/*
 * Defines the records that the appearance database lists, each with its gender, state, gem cost
 * and the assets to show. An ID is computed from names or switches in the content, and the
 * database builds its unlock keys from it. Changing such a name therefore changes which saved
 * purchase belongs to the option. Hairstyles, hair colours, outfits and skin tones share one
 * interface; accessory sets offer only gender and ID.
 */
namespace PexloGames;

public sealed partial class AppearanceDatabaseSO
{
    /// <summary>Locked options cost gems. Exclusive ones are only for people that the game controls.</summary>
    public enum State { Locked, ExclusiveNPC, Available }

    public interface IAppearanceOption : IHasGender, IHasUniqueID
    {
        State State { get; }
        int GemCost { get; }
    }

    [ContentRecord]
    public struct HairStyle : IAppearanceOption
    {
        public string name;
        public Genders gender;
        public State state;
        public int gemCost;

        /// <summary>One of the hair meshes in the models of this gender. Null for a bald head.</summary>
        public Mesh? mesh;
        /// <summary>
        /// Needs at least one entry, also for a bald style, because the database falls back to the
        /// entry at index 0.
        /// </summary>
        public List<HairColor> colors;

        /// <summary>
        /// Styles without a mesh share one ID, and so one unlock flag.
        /// </summary>
        public readonly string ID => mesh?.Name ?? "bald";
        public readonly Genders Gender => gender;
        /// <summary>
        /// Reachable only through the interface; code that holds the struct itself reads the field.
        /// </summary>
        readonly State IAppearanceOption.State => state;
        public readonly int GemCost => gemCost;
    }

    /// <summary>Every hairstyle has its own materials, so that a material alone identifies style and colour.</summary>
    [ContentRecord]
    public struct HairColor : IAppearanceOption
    {
        public string name;
        public State state;
        public Material? material;
        public int gemCost;

        /// <summary>
        /// Colours of the same name in different styles get the same ID, so unlocking one unlocks
        /// its namesakes.
        /// </summary>
        public readonly string ID => "Hair" + name;
        public readonly Genders Gender => Genders.Both;
        readonly State IAppearanceOption.State => state;
        public readonly int GemCost => gemCost;
    }

    [ContentRecord]
    public struct Outfit : IAppearanceOption
    {
        public string name;
        public Genders gender;
        public State state;
        public int gemCost;
        public Material? top, bottom;

        /// <summary>
        /// Only the top counts, so outfits that differ just in the bottom share an ID.
        /// </summary>
        public readonly string ID => top?.AssetName ?? "";
        public readonly Genders Gender => gender;
        readonly State IAppearanceOption.State => state;
        public readonly int GemCost => gemCost;
    }

    [ContentRecord]
    public struct Skintone : IAppearanceOption
    {
        public string name;
        public Genders gender;
        public State state;
        public Material? material;
        public int gemCost;

        public readonly string ID => material?.AssetName ?? "NonameSkinMaterial";
        public readonly Genders Gender => gender;
        readonly State IAppearanceOption.State => state;
        public readonly int GemCost => gemCost;
    }

    [ContentRecord]
    public struct AccessorySet : IHasGender, IHasUniqueID
    {
        public string name;
        public Genders gender;
        public State state;
        public bool earpieceOn;
        public Material? earPiece;
        public bool lensOn;
        public Material? lens;
        public bool shoulderPadOn;
        public Material? shoulderPad;
        public int gemCost;

        /// <summary>
        /// Built from the switches alone, not from the materials: earpiece and shoulder pad without
        /// lens give AccessorySet_TrueFalseTrue.
        /// </summary>
        public readonly string ID => $"AccessorySet_{earpieceOn}{lensOn}{shoulderPadOn}";
        public readonly Genders Gender => gender;
    }
}
