/*
 * Builds the cards of each tab and the small models on the cards and tabs. RefreshContent only
 * notes the tab in oldTab; the next Tick populates it, which empties the grid, adds the cards and
 * queues the models of people, and Tick then spawns a few of these per frame. A click on a card
 * leads to a Choose method, which calls SelectOption to move the mark without creating cards
 * again. Marking goes by the position of a card in its grid, so positions and the order of the
 * children have to agree.
 */
using static PexloGames.AppearanceDatabaseSO;

namespace PexloGames;

public sealed partial class CharacterAppearanceUI
{
    /// <summary>
    /// With 20 cards the last model appears in the tenth frame. A higher number fills the page
    /// sooner, but makes each of these frames longer.
    /// </summary>
    const int modelsPerFrame = 2;

    /// <summary>Models that the new cards still lack. All in one frame would delay the page.</summary>
    readonly Queue<(SceneObject Card, Action Spawn)> missingModels = [];

    /// <summary>The tab whose cards have to be created again.</summary>
    int? oldTab;

    protected override void Tick()
    {
        // Comes before the loop because it empties and refills the queue; the first models of the
        // new cards are then spawned in this same step.
        if (oldTab is { } tab) Populate(tab);
        // An entry whose card was destroyed in the meantime is dropped, but still counts towards
        // the limit.
        for (int i = 0; i < modelsPerFrame && missingModels.TryDequeue(out var next); i++)
            if (next.Card.IsAlive) next.Spawn();
    }

    /// <summary>
    /// Restores the last option that the player owns, and has the cards of the tab created again: in the next step of the game, because
    /// a page that opens asks for it several times.
    /// </summary>
    public void RefreshContent(int tabIndex)
    {
        // A choice that is null leaves its part of the look as it is. That is the case after
        // ForgetChoicesOfOtherGender has cleared them.
        if (previousSelectedUnlockedOutfit is { } outfit) SetOutfit(outfit);
        if (previousSelectedUnlockedSkintone is { } skintone) SetSkin(skintone.material);
        // Style and colour are remembered separately, so the colour may come from the list of
        // another style. Its counterpart in this style is what the mesh needs.
        if (previousSelectedUnlockedHairStyle is { } style && previousSelectedUnlockedHairColor is { } colour)
            SetHair(style, styleDB.GetMatchingColorMaterialInOtherStyle(colour.material, style));
        // The saved companion is looked up only while none is remembered. TemplateOf turns it into
        // an entry of companionPrefabs, by which PopulateCompanionContent finds the card to mark.
        previousSelectedUnlockedCompanion ??= TemplateOf(CompanionManager.GetSelectedCompanionPrefab());
        SetCompanion(previousSelectedUnlockedCompanion, saveSelected: false);
        // The person wears owned options again, so the price of one that was only tried on has to
        // go.
        Offer(owned: true, 0);
        oldTab = tabIndex;
    }

    void Populate(int tabIndex)
    {
        // Reset first, because clicks on cards are ignored as long as it is set.
        oldTab = null;
        // The waiting models belong to cards of an earlier call. Cards of another tab that still
        // lack theirs get them when that tab is populated again.
        missingModels.Clear();
        var look = target.CurrentCharacterAppearanceData;
        var wornStyle = styleDB.GetHairStyleFromColor(look.hair.hairMaterial);
        switch (tabIndex)
        {
            case HAIR_STYLE_TAB_INDEX: PopulateHairStyles(wornStyle); break;
            case HAIR_COLOUR_TAB_INDEX: PopulateHairColors(wornStyle, look.hair.hairMaterial); break;
            case SKINTONE_TAB_INDEX: PopulateSkintoneContent(look.skinMaterial); break;
            case OUTFIT_TAB_INDEX: PopulateOutfitContent(look.shirtMaterial); break;
            case COMPANION_TAB_INDEX: PopulateCompanionContent(); break;
        }
        RefreshTabAvatars();
    }

    void PopulateHairStyles(HairStyle worn)
    {
        // Each style has its own materials, so the colour worn now is looked up anew for the style
        // of each card. The cards then differ in shape and keep the colour.
        var hair = target.CurrentCharacterAppearanceData.hair.hairMaterial;
        Populate(hairStyleContentGrid, hairStyleButtonPrefab, styleDB.HairStyles, style => style.name == worn.name, (card, style, position) =>
        {
            card.Object.Name += position;
            // Takes the gender out of the name: "Male Curls" with the gender Male would read
            // "Curls".
            card.SetNameLabelStripString(style.name, style.gender.ToString());
            OnClick(card, () => ChooseHairStyle(style, position));
            AddModel(card, styleDB.GetMatchingColorMaterialInOtherStyle(hair, style), CharacterAppearance.HAIR_MATERIAL_INDEX,
                model => model.ToggleHair(style.mesh));
        });
    }

    /// <summary>
    /// Offers the colours of the worn style alone, so all the cards share its mesh and differ only
    /// in the material.
    /// </summary>
    void PopulateHairColors(HairStyle style, Material? worn)
    {
        Populate(hairColorContentGrid, hairColorButtonPrefab, style.colors, colour => colour.material == worn, (card, colour, position) =>
        {
            card.SetNameLabelStripString(colour.name, "Dummy");
            OnClick(card, () => ChooseHairColor(style, colour, position));
            AddModel(card, colour.material, CharacterAppearance.HAIR_MATERIAL_INDEX, model => model.ToggleHair(style.mesh));
        });
    }

    void PopulateSkintoneContent(Material? worn)
    {
        Populate(skinContentGrid, skinButtonPrefab, styleDB.Skintones, skintone => skintone.material == worn, (card, skintone, position) =>
        {
            card.SetNameLabelStripString(skintone.name, skintone.gender.ToString());
            OnClick(card, () => ChooseSkintone(skintone, position));
            AddModel(card, skintone.material, CharacterAppearance.SKIN_MATERIAL_INDEX);
        });
    }

    /// <summary>
    /// An outfit is recognised by its top. AddModel puts the top on the model, and the callback
    /// adds the bottom that belongs to it.
    /// </summary>
    void PopulateOutfitContent(Material? worn)
    {
        Populate(outfitContentGrid, outfitButtonPrefab, styleDB.Outfits, outfit => outfit.top == worn, (card, outfit, position) =>
        {
            card.Object.Name += position;
            card.SetNameLabelStripString(outfit.name, outfit.gender.ToString());
            OnClick(card, () => ChooseOutfit(outfit, position));
            AddModel(card, outfit.top, CharacterAppearance.SHIRT_MATERIAL_INDEX,
                model => model.SetCharacterMaterial(outfit.bottom, CharacterAppearance.PANTS_MATERIAL_INDEX));
        });
    }

    /// <summary>Gives a card its small person, as soon as it is its turn.</summary>
    void AddModel(CharacterAccessoryPanel card, Material? material, int materialIndex, Action<CharacterAppearance>? dress = null)
    {
        // The card goes along so that Tick can tell whether it still exists when its turn comes.
        missingModels.Enqueue((card.Object, Spawn));

        void Spawn()
        {
            var model = SpawnPreviewModel(card.modelPivot, material, materialIndex, showAccessories: false);
            dress?.Invoke(model);
        }
    }

    void PopulateCompanionContent()
    {
        companionContentGrid.Object.DestroyAllChildren();
        // Cards are one ahead of the templates, because the first stands for none: the template at
        // index 2 has card 3. A template that is not in the list gives -1 + 1 = 0, which marks the
        // card for none.
        int worn = previousSelectedUnlockedCompanion is { } chosen ? companionPrefabs.IndexOf(chosen) + 1 : 0;
        for (int position = 0; position <= companionPrefabs.Count; position++) AddCompanionCard(position);
        companionContentGrid.Reposition();
        RefreshContentButtons(companionContentGrid, worn);
    }

    /// <summary>Adds the card of a companion. The first card stands for none.</summary>
    void AddCompanionCard(int position)
    {
        var card = AddCard(companionContentGrid, companionButtonPrefab);
        card.ToggleNoneSprite(position == 0);
        card.SetLocked(false);
        if (position == 0)
        {
            card.SetNameLabel("Alone");
            OnClick(card, () => ChooseCompanion(null, 0));
            return;
        }
        // Spawned at once and not queued, because the name, the lock and the click below all read
        // from this copy.
        var companion = SpawnLocalDisplayCompanion(companionPrefabs[position - 1], card.modelPivot);
        ApplyClipModelStuff(companion.Object);
        card.SetNameLabel(companion.nickname);
        card.SetLocked(!companion.Unlocked);
        OnClick(card, () => ChooseCompanion(companion, position));
    }

    /// <summary>Adds a card for each option that the player can see.</summary>
    void Populate<T>(Grid grid, Template cardTemplate, List<T> options, Predicate<T> isWorn, Action<CharacterAccessoryPanel, T, int> fill) where T : IAppearanceOption
    {
        grid.Object.DestroyAllChildren();
        // If no visible option is worn, -1 remains and no card is marked. If several match, the
        // last one is marked.
        int position = 0, worn = -1;
        foreach (var option in options)
        {
            // A hidden option uses up no position. If the second of three is hidden, the cards of
            // the first and third get 0 and 1, just as they are counted when one is marked.
            if (IsNonAvailableOption(option)) continue;

            var card = AddCard(grid, cardTemplate);
            card.ToggleNoneSprite(false);
            card.SetLocked(!IsUnlockedOption(option));
            fill(card, option, position);
            if (isWorn(option)) worn = position;
            position++;
        }
        grid.Reposition();
        RefreshContentButtons(grid, worn);
    }

    /// <summary>Cards that are to be created again may be those of the other gender still.</summary>
    void OnClick(CharacterAccessoryPanel card, Action choose) => card.AddOnClick(() =>
    {
        // Between RefreshContent and the next Tick the option and position of this card may be out
        // of date, so the click is dropped.
        if (oldTab is null) choose();
    });

    /// <summary>
    /// The template has to carry a CharacterAccessoryPanel, as callers use the result without a
    /// check.
    /// </summary>
    static CharacterAccessoryPanel AddCard(Grid grid, Template template) => Interface.AddChild(grid.Object, template).Get<CharacterAccessoryPanel>()!;

    /// <summary>Called after a click. Selects the card with an animation and updates the tabs.</summary>
    void SelectOption(Grid contentGrid, int selectedIndex)
    {
        // The index has to equal the position that the card got when it was created, which is what
        // the click passes in.
        foreach (var (i, card) in Cards(contentGrid).Index())
        {
            var effects = card.Object.GetBelow<ToggleEffectEventEmitter>();
            if (i == selectedIndex) effects?.OnClickSetOn();
            else effects?.OnClickSetOff();
            Mark(card, i == selectedIndex);
        }
        RefreshTabAvatars();
    }

    /// <summary>Selects a card without an animation, because it was just created.</summary>
    static void RefreshContentButtons(Grid contentGrid, int selectedIndex)
    {
        foreach (var (i, card) in Cards(contentGrid).Index())
        {
            var effects = card.Object.GetBelow<ToggleEffectEventEmitter>();
            if (i == selectedIndex) effects?.OpenImmediate();
            else effects?.OnClickSetOff();
            Mark(card, i == selectedIndex);
        }
    }

    static void Mark(CharacterAccessoryPanel card, bool chosen)
    {
        // The chosen card loses its collider so that it does not react to another click; all
        // others get theirs back.
        card.button.Collider.Enabled = !chosen;
        card.SetEquipped(chosen);
    }

    /// <summary>
    /// Children without a panel are left out before anyone counts, so they do not shift the
    /// positions.
    /// </summary>
    static IEnumerable<CharacterAccessoryPanel> Cards(Grid grid) =>
        grid.Object.Children.Select(child => child.Get<CharacterAccessoryPanel>()).OfType<CharacterAccessoryPanel>();

    /// <summary>Shows the current look on the small models of the tabs.</summary>
    void RefreshTabAvatars()
    {
        var look = target.CurrentCharacterAppearanceData;
        // Only the avatars of the current gender are dressed. Any gender but Male uses the female
        // ones.
        foreach (var avatar in look.gender == Genders.Male ? maleTabAvatars : femaleTabAvatars)
        {
            avatar.ToggleHair(look.hair.hairMeshIndex);
            avatar.SetCharacterMaterial(look.skinMaterial, CharacterAppearance.SKIN_MATERIAL_INDEX);
            avatar.SetCharacterMaterial(look.hair.hairMaterial, CharacterAppearance.HAIR_MATERIAL_INDEX);
            avatar.SetCharacterMaterial(look.shirtMaterial, CharacterAppearance.SHIRT_MATERIAL_INDEX);
            avatar.SetCharacterMaterial(look.pantsMaterial, CharacterAppearance.PANTS_MATERIAL_INDEX);
            avatar.Object.SetLayer((int)Layers.Widgets, effectChildren: true);
            ApplyClipModelStuff(avatar.Object);
            StandStill(avatar.Object);
        }
    }

    CharacterAppearance SpawnPreviewModel(SceneObject modelPivot, Material? material, int materialIndex, bool showAccessories)
    {
        // Starts from the look that is being edited, so that a card differs from the person only
        // in what it offers. As long as there is none, the default look of the gender serves.
        var person = NPCSpawner.Instance.SpawnNPC(currentCharacterAppearance ?? new(DefaultLook(target.CurrentCharacterAppearanceData.gender))).Object;
        person.SetParent(modelPivot, keepWorldPlace: false);
        person.ResetLocalTRS();
        person.SetLayer(Object.Layer, effectChildren: true);
        StandStill(person);

        var model = person.GetBelow<CharacterAppearance>(alsoInactive: true)!;
        // With a negative index the model keeps the materials it was spawned with.
        if (materialIndex >= 0) model.SetCharacterMaterial(material, materialIndex);
        // The parameter decides only about the ear piece and the lens; the shoulder pad is off
        // either way.
        model.ToggleEarPiece(showAccessories);
        model.ToggleLens(showAccessories);
        model.ToggleShoulderPad(false);
        model.ToggleTank(-1);
        model.ToggleWeapon(-1);
        ApplyClipModelStuff(person);
        return model;
    }

    /// <summary>Clips the model to the list that it stands in.</summary>
    static void ApplyClipModelStuff(SceneObject model)
    {
        // The array completes the search before components are added to the objects that are being
        // searched.
        foreach (var renderer in model.GetAllBelow<Renderer>(alsoInactive: true).ToArray())
        {
            renderer.receivesShadows = false;
            renderer.castsShadows = ShadowMode.Off;
            // RefreshTabAvatars calls this again for the same avatars, and without the check each
            // call would add another component.
            if (renderer.Object.Get<ClippedModel>() is null) renderer.Object.Add<ClippedModel>();
        }
    }

    static Companion SpawnLocalDisplayCompanion(Template companion, SceneObject modelPivot)
    {
        var copy = Objects.Copy(companion);
        var shown = copy.Get<Companion>()!;
        shown.Enabled = false; // its component would place the model on the ground
        // The display scale multiplies the template's own: a template of scale 2 with a
        // displayScale of 0.5 is shown at 1.
        var scale = copy.LocalScale * shown.displayScale;
        copy.SetParent(modelPivot, keepWorldPlace: false);
        (copy.LocalPosition, copy.LocalRotation, copy.LocalScale) = (shown.tabButtonOffset, Quaternion.Identity, scale);
        copy.SetLayer((int)Layers.Widgets, effectChildren: true);
        return shown;
    }

    /// <summary>
    /// The caller has to keep the returned object: SetCompanion destroys it before it shows the
    /// next one on the tab.
    /// </summary>
    SceneObject SpawnTabDisplayCompanion(Template companion)
    {
        var copy = SpawnLocalDisplayCompanion(companion, companionTabPivot);
        ApplyClipModelStuff(copy.Object);
        return copy.Object;
    }

    /// <summary>
    /// A spawned copy is not the template it came from, so the two are matched by nickname.
    /// Nicknames therefore have to differ, or the first match is taken. Without a match the result
    /// is null.
    /// </summary>
    Template? TemplateOf(Companion? companion) =>
        companion is null ? null : companionPrefabs.Find(template => template.Get<Companion>()?.nickname == companion.nickname);
}
