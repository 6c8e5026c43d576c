/*
 * Keeps the player's name, rank, health and picture in step with the local rider. When enabled,
 * and again when a player spawns, HearPlayer subscribes to the rider and his appearance, picks the
 * entity whose health is shown and copies his body into the panel. Health, level and evolution
 * events lead to RefreshDisplay, which reads the current values anew and ignores the event's data.
 * Handlers are removed through the stored rider, appearance and entity, so those fields must still
 * hold the old objects at that moment.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The panel with the player's name, rank and picture. Its health bar belongs to his mount, or to himself on foot.</summary>
public sealed partial class MainViewCharacterInfoDisplay : Component
{
    public Sprite portraitSprite = null!;
    public Label nameLabel = null!;

    /// <summary>Not set if the experience bar shows the rank.</summary>
    public Label? rankLabel;
    public string portraitSpriteNameMale = "Portrait_Protagonist";
    public string portraitSpriteNameFemale = "Portrait_Protagonist_F";
    public Sprite healthbarFill = null!;
    public Label healthLabel = null!;

    /// <summary>The place of a small model of the player.</summary>
    public SceneObject avatarPosition = null!;

    BattleEntity? trackedEntity;
    Rider? heardRider;
    CharacterAppearance? heardAppearance;
    SceneObject? instancedModel;

    [ByName]
    public void RefreshDisplay()
    {
        if (Look is not null) ShowPicture();
        rankLabel.Alive()?.text = (OversightModel.Instance?.PlayerXpBank.PlayerLevel ?? 1).ToString(CultureInfo.InvariantCulture);
        nameLabel.text = Net.PlayerName;
        // Name and rank are already up to date here; without an initialised entity the bar and its
        // text keep their last values.
        if (trackedEntity.Alive() is not { IsInitialised: true } entity) return;

        float health = entity.CurrentHealth, total = entity.Stats.TotalHealth;
        healthbarFill.fillAmount = Numbers.Share(0, total, health);
        // The current value is cut and the total rounded, so 99.7 of 100.4 reads 99 / 100.
        healthLabel.text = $"{Terms.Number((int)health)} / {Terms.Number(MathF.Round(total))}";
    }

    /// <summary>Follows the health of the mount, or of the player himself on foot.</summary>
    public void ChangeTrackedEntity()
    {
        ReleaseCurrentEntity();
        // The mount comes first; with no mount, or one without a battle entity, the rider's own is
        // used. Without a living rider nothing is tracked.
        trackedEntity = heardRider.Alive() is { } rider ? rider.MountedDino?.battleEntity ?? rider.battleEntity : null;
        Hear(trackedEntity.Alive()?.OnHealthChanged, RefreshDisplay);
        Hear(trackedEntity.Alive()?.Dino?.dinoBlueprint?.OnEvolutionChanged, ShowGrown);
        RefreshDisplay();
    }

    public void ReleaseCurrentEntity()
    {
        Unhear(trackedEntity.Alive()?.OnHealthChanged, RefreshDisplay);
        trackedEntity = null;
    }

    /// <summary>Creates a small copy of the player's character in the panel.</summary>
    public void UpdatePlayerModel()
    {
        Objects.Destroy(instancedModel);
        instancedModel = null;
        // The old copy is already destroyed, so without a rider or a body the panel has no model.
        if (heardRider.Alive()?.baseModelRef.Alive() is not { } body) return;

        var model = instancedModel = Objects.Copy(body, avatarPosition.Position, avatarPosition.Rotation, avatarPosition);
        model.SetLayer(LayerTable.Widgets, effectChildren: true);
        Dither.Paint(model); // he may just be coming back after a talk
        model.Get<Animator>()?.Enabled = true;
        foreach (var skin in model.GetAllBelow<SkinnedRenderer>(alsoInactive: true).ToArray()) skin.Object.Add<ClippedModel>();
        // ShowPicture decides whether the new copy is visible, so it has to run again: a riding
        // player's copy must be hidden.
        RefreshDisplay();
    }

    protected override void OnEnabled()
    {
        HearWhileOn(PlayerSpawner.instance?.PlayerSpawned, HearPlayer);
        HearWhileOn(OversightModel.Instance?.PlayerXpBank.PlayerLevelChanged, ShowRank);
        HearPlayer();
    }

    protected override void OnDisabled()
    {
        Leave();
        ReleaseCurrentEntity();
    }

    CharacterAppearanceData? Look => heardAppearance.Alive()?.CurrentCharacterAppearanceData;

    void HearPlayer()
    {
        // This runs for each spawn, so the former rider is dropped first to keep handlers from
        // piling up.
        Leave();
        heardRider = Game.LocalRider;
        if (heardRider.Alive() is not { } rider) return;

        Hear(rider.OnMountedDinoChanged, ChangeTrackedEntity);
        // Set before the calls below, because RefreshDisplay skips the picture while Look is null.
        heardAppearance = rider.Object.GetAbove<PlayerManager>()?.appearance;
        Hear(heardAppearance.Alive()?.OnCharacterAppearanceChanged, FollowLook);
        ChangeTrackedEntity();
        UpdatePlayerModel();
    }

    void Leave()
    {
        Unhear(heardRider.Alive()?.OnMountedDinoChanged, ChangeTrackedEntity);
        Unhear(heardAppearance.Alive()?.OnCharacterAppearanceChanged, FollowLook);
        (heardRider, heardAppearance) = (null, null);
    }

    void FollowLook(CharacterAppearanceData look) => UpdatePlayerModel();

    void ShowGrown(OnEvolutionChangedData change) => RefreshDisplay();
    void ShowRank(object? sender, IntIdEventArgs rank) => RefreshDisplay();

    void ShowPicture()
    {
        if (heardRider.Alive() is not { } rider)
        {
            Debug.LogError("Rider was null");
            return;
        }
        bool isRiding = rider.MountedDino is not null;
        // Portrait and model take turns: riding gives alpha 1 and an inactive model, on foot alpha
        // 0 and an active one.
        portraitSprite.alpha = isRiding ? 1 : 0;
        instancedModel.Alive()?.ActiveSelf = !isRiding;
        if (rider.MountedDino is not { dinoBlueprint: { } blueprint } dino) return;

        portraitSprite.sprite = dino.characterData.GetPortraitSprite(blueprint.CurrentEvolutionLevel);
        portraitSprite.mirrored = false;
    }
}
