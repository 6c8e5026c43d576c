/*
 * Setup fills the page from a BattleEntity: ShowSpell handles the two spell slots, the class texts
 * and icon follow, and the strength pips come last. The class part is skipped when dinoClass is
 * null, and then those labels and the icon keep what they showed before.
 */
namespace PexloGames;

/// <summary>Shows a dinosaur's class, its two spells and its strength.</summary>
public sealed class DinoDetailedInfoWidget : Component
{
    public Label genusLabel = null!, genusDescriptionLabel = null!;
    public Sprite genusIconSprite = null!, ability1Texture = null!, ability2Texture = null!;
    public Label? ability1Label, ability2Label;
    public AttributePipsUI pipsUI = null!;

    public void Setup(BattleEntity battleEntity)
    {
        ShowSpell(ability1Texture, ability1Label, battleEntity, 0);
        ShowSpell(ability2Texture, ability2Label, battleEntity, 1);
        if (battleEntity.dinoClass is { } kind)
        {
            DynamicLocalizedUILabel.On(genusLabel).SetTextFromTerm(kind.AssetName);
            DynamicLocalizedUILabel.On(genusDescriptionLabel).SetTextFromTerm(kind.description);
            genusIconSprite.sprite = kind.genusSprite;
        }
        // What has hatched away from home is there already, and its body has gone.
        pipsUI.Setup(battleEntity.GetMaxHP(), battleEntity.Stats.BaseDamage, battleEntity.Object.Get<Dino>()!.TopSpeed);
    }

    /// <summary>
    /// With one spell, slot 0 passes 0 &lt; 1 and is shown, while slot 1 fails 1 &lt; 1: its icon
    /// is disabled and its label gets the empty term. Spells is indexed only after this test.
    /// </summary>
    static void ShowSpell(Sprite icon, Label? name, BattleEntity battleEntity, int slot)
    {
        icon.Enabled = slot < battleEntity.Spells.Count;
        if (icon.Enabled) icon.sprite = battleEntity.Spells[slot].SpriteName;
        if (name.Alive() is { } label) DynamicLocalizedUILabel.On(label).SetTextFromTerm(icon.Enabled ? battleEntity.Spells[slot].Name : "");
    }
}
