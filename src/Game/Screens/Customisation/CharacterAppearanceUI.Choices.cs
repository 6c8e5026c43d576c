/*
 * Tries options on the person and decides what may be kept. The Choose methods put the option on,
 * remember it as one to restore only if the player owns it, and mark its card. The Set methods for
 * skin, hair and outfit change both the person and currentCharacterAppearance, from which the
 * models on the cards are spawned, so the two stay alike. They need currentCharacterAppearance to
 * be set beforehand.
 */
using static PexloGames.AppearanceDatabaseSO;

namespace PexloGames;

public sealed partial class CharacterAppearanceUI
{
    // The last option that was clicked on each tab. The button with the gem price buys it.
    HairStyle? currentlySelectedHairStyle;
    HairColor? currentlySelectedHairColor;
    Outfit? currentlySelectedOutfit;
    Companion? currentlySelectedCompanion;

    // The last options that the player owns. They are restored when he changes the tab.
    HairStyle? previousSelectedUnlockedHairStyle;
    HairColor? previousSelectedUnlockedHairColor;
    Outfit? previousSelectedUnlockedOutfit;
    Skintone? previousSelectedUnlockedSkintone;
    Template? previousSelectedUnlockedCompanion;

    SceneObject? spawnedCompanion, tabDisplayCompanion;

    /// <summary>
    /// Available options belong to everyone, and for Locked ones the player's own unlocks decide.
    /// Any other state, such as ExclusiveNPC, counts as not owned.
    /// </summary>
    static bool IsUnlockedOption(IAppearanceOption option) =>
        option.State == AppearanceDatabaseSO.State.Available || option.State == AppearanceDatabaseSO.State.Locked && IsAccessoryUnlocked(option);

    /// <summary>True if the player can never see this option.</summary>
    bool IsNonAvailableOption(IAppearanceOption option) =>
        option.State == AppearanceDatabaseSO.State.ExclusiveNPC
            || option.Gender != Genders.Both && option.Gender != target.CurrentCharacterAppearanceData.gender;

    /// <summary>
    /// The options are found again by the materials that the person wears. The companion is not
    /// part of this look; RefreshContent fills it in when it is still null.
    /// </summary>
    void InitialiseStartingChoices()
    {
        var look = target.CurrentCharacterAppearanceData;
        currentlySelectedHairStyle = previousSelectedUnlockedHairStyle = styleDB.GetHairStyleFromColor(look.hair.hairMaterial);
        currentlySelectedHairColor = previousSelectedUnlockedHairColor = styleDB.GetHaircolorFromMaterial(look.hair.hairMaterial);
        currentlySelectedOutfit = previousSelectedUnlockedOutfit = styleDB.GetOutfitFromMaterial(look.shirtMaterial);
        previousSelectedUnlockedSkintone = SkintoneOf(look);
    }

    /// <summary>Hairstyles of one gender do not fit the models of the other.</summary>
    void ForgetChoicesOfOtherGender(Genders gender)
    {
        // The gender of the style decides for all four choices: if it fits, the outfit and the
        // skintone are kept as well.
        if (previousSelectedUnlockedHairStyle is not { } style || style.gender == gender) return;

        (previousSelectedUnlockedHairStyle, previousSelectedUnlockedHairColor) = (null, null);
        (previousSelectedUnlockedOutfit, previousSelectedUnlockedSkintone) = (null, null);
    }

    void ChooseHairStyle(HairStyle style, int position)
    {
        bool owned = IsUnlockedOption(style);
        // The owned colour comes before the one on show, so that a colour that was only tried on
        // is not carried over to the next style.
        var colour = previousSelectedUnlockedHairColor?.material ?? target.CurrentCharacterAppearanceData.hair.hairMaterial; // a bald head shows none
        SetHair(style, styleDB.GetMatchingColorMaterialInOtherStyle(colour, style));
        currentlySelectedHairStyle = style;
        if (owned) previousSelectedUnlockedHairStyle = style;
        Offer(owned, style.gemCost);
        SelectOption(hairStyleContentGrid, position);
    }

    void ChooseHairColor(HairStyle style, HairColor colour, int position)
    {
        bool owned = IsUnlockedOption(colour);
        SetHair(style, colour.material);
        currentlySelectedHairColor = colour;
        if (owned) previousSelectedUnlockedHairColor = colour;
        Offer(owned, colour.gemCost);
        SelectOption(hairColorContentGrid, position);
    }

    void ChooseSkintone(Skintone skintone, int position)
    {
        bool owned = IsUnlockedOption(skintone);
        SetSkin(skintone.material);
        if (owned) previousSelectedUnlockedSkintone = skintone;
        // Sets the button itself and does not call Offer, because OnGemUnlockPressed sells no
        // skintones and there is no price to show.
        ConfirmChangesButton.Enabled = owned;
        SelectOption(skinContentGrid, position);
    }

    void ChooseOutfit(Outfit outfit, int position)
    {
        bool owned = IsUnlockedOption(outfit);
        SetOutfit(outfit);
        currentlySelectedOutfit = outfit;
        if (owned) previousSelectedUnlockedOutfit = outfit;
        Offer(owned, outfit.gemCost);
        SelectOption(outfitContentGrid, position);
    }

    /// <summary>Position 0 stands for no companion. A companion that the player owns is saved at once.</summary>
    void ChooseCompanion(Companion? displayed, int position)
    {
        // False only for a companion that is there and locked. For the first card displayed is
        // null, so going alone counts as owned.
        bool owned = displayed is not { Unlocked: false };
        // The card at position 3 stands for the template at index 2.
        var companion = position == 0 ? null : companionPrefabs[position - 1];
        currentlySelectedCompanion = displayed;
        // A locked companion is shown for a try, but the saved one stays.
        SetCompanion(companion, saveSelected: owned);
        if (owned) previousSelectedUnlockedCompanion = companion;
        Offer(owned, displayed?.gemCost ?? 0);
        SelectOption(companionContentGrid, position);
    }

    /// <summary>Shows the button that confirms the choice, or the price of an option that the player does not own.</summary>
    void Offer(bool owned, int gems)
    {
        ConfirmChangesButton.Enabled = owned;
        lockedBannerGO.ActiveSelf = !owned;
        GemUnlockButton.Object.ActiveSelf = !owned;
        // The line above may just have hidden the button, so the search has to include inactive
        // objects.
        GemUnlockButton.Object.GetBelow<Label>(alsoInactive: true)?.text = Terms.Number(gems);
    }

    void SetSkin(Material? skintone)
    {
        currentCharacterAppearance!.skinMaterial = skintone;
        target.SetCharacterMaterial(skintone, CharacterAppearance.SKIN_MATERIAL_INDEX);
    }

    void SetHair(HairStyle hairStyle, Material? hairColor)
    {
        target.ToggleHair(hairStyle.mesh);
        target.SetCharacterMaterial(hairColor, CharacterAppearance.HAIR_MATERIAL_INDEX);
        // Read back from the person, so it has to follow both calls above; otherwise the old mesh
        // or material would be stored.
        currentCharacterAppearance!.hair = target.CurrentCharacterAppearanceData.hair;
    }

    void SetOutfit(Outfit outfit)
    {
        (currentCharacterAppearance!.shirtMaterial, currentCharacterAppearance.pantsMaterial) = (outfit.top, outfit.bottom);
        target.SetCharacterMaterial(outfit.top, CharacterAppearance.SHIRT_MATERIAL_INDEX);
        target.SetCharacterMaterial(outfit.bottom, CharacterAppearance.PANTS_MATERIAL_INDEX);
    }

    void SetCompanion(Template? companion, bool saveSelected)
    {
        // The former models, here and on the tab, have to go first, or each choice would add
        // another beside them.
        companionPivot.Clear();
        Objects.Destroy(tabDisplayCompanion);
        // This is the component of the template. The copies are only for show and are replaced at
        // the next choice, so the offset, the bonus and the saved selection are taken from here.
        var known = companion?.Get<Companion>();
        if (companion is not null && known is not null)
        {
            spawnedCompanion = SpawnLocalDisplayCompanion(companion, companionPivot.Object).Object;
            companionPivot.SetAsModel(spawnedCompanion, spawnedCompanion.LocalScale.X);
            // Replaces the tabButtonOffset that SpawnLocalDisplayCompanion has set, as the large
            // view has an offset of its own.
            spawnedCompanion.LocalPosition = known.characterAppearanceUIOffset;
        }
        companionBuffText.Object.ActiveSelf = known is not null;
        companionBuffText.text = known is null
            ? "" : Terms.Say("Bonus [c][00FF00]{AMOUNT}%[-][/c] {BUFF}", ("AMOUNT", known.BuffAmount), ("BUFF", Terms.Say(known.Buff.ToString().ToSentence())));
        // Without a companion the tab shows the default one, or nothing if there is no default
        // either.
        tabDisplayCompanion = (companion ?? defaultTabCompanion) is { } onTab ? SpawnTabDisplayCompanion(onTab) : null;
        if (saveSelected) CompanionManager.SetSelectedCompanion(known);
    }

    Skintone? SkintoneOf(CharacterAppearanceData look)
    {
        // The material alone may fit tones of both genders. For a male look, tones marked Female
        // are passed over, while those marked Male or Both count. Null means that no tone has this
        // material.
        foreach (var tone in styleDB.Skintones)
            if (tone.material == look.skinMaterial && tone.gender != Other(look.gender)) return tone;
        return null;
    }

    /// <summary>
    /// Both is not Male, so it gives Male.
    /// </summary>
    static Genders Other(Genders gender) => gender == Genders.Male ? Genders.Female : Genders.Male;
}
