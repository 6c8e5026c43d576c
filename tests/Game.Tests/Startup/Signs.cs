using System.Text.RegularExpressions;

namespace PexloGames.Tests;

/// <summary>Compares what a player reads, hears and sees with what the game knows.</summary>
static partial class Signs
{
    /// <summary>What stays wrong: numbers that still count, and music that still fades, are right some seconds later.</summary>
    public static Dictionary<string, string> StillWrong(Func<Dictionary<string, string>> look, Action<int> waitSeconds)
    {
        var wrong = look();
        for (int seconds = 1; wrong.Count > 0 && seconds < 16; seconds *= 2)
        {
            waitSeconds(seconds);
            wrong = look().Where(one => wrong.ContainsKey(one.Key)).ToDictionary();
        }
        return wrong;
    }

    /// <summary>What is not so at this moment, by its place.</summary>
    public static Dictionary<string, string> Wrong()
    {
        var wrong = Odd().Distinct().ToDictionary(static what => what);
        foreach (var (sign, truth) in Written())
            if (IsInSight(sign) && sign!.text != truth) wrong[sign.Object.Path] = $"'{sign.text}' in place of '{truth}'";
        foreach (var label in Objects.All<Label>())
            if (label.hasMarkup && BareNumber.IsMatch(label.text) && IsInSight(label)) wrong[label.Object.Path] = $"'{label.text}' is not written as other numbers are";
        return wrong;
    }

    /// <summary>Both see the first player in the same way, unless they are apart.</summary>
    public static void AddQuarrel(GameHost own, GameHost other, Dictionary<string, string> wrong)
    {
        var (rider, room) = own.Do(static () => Net.InRoom && Game.LocalRider?.netView is { } view ? (view.ViewId, Net.Room!.Name) : default);
        if (room is null || own.Do(() => LookOf(rider, room)) is not { } truth || other.Do(() => LookOf(rider, room)) is not { } seen || seen == truth) return;

        wrong["somebody else sees him wrongly: " + truth.Split(' ')[0]] = $"{seen} in place of {truth}";
    }

    /// <summary>How a player looks in his own game or in that of another one. Null while that one is elsewhere.</summary>
    static string? LookOf(int rider, string room)
    {
        if (!Net.InRoom || Net.OfflineMode || Net.Room?.Name != room || SceneLoader.loadingScene) return null;
        if (NetView.Find(rider)?.Object.Get<Rider>() is not { } seen) return "nobody";

        string look = $"{seen.netView!.Owner?.Name} as {(seen.PlayingAsDino ? "dinosaur" : "rider")}";
        if (seen.Object.Children.Select(static part => part.Get<Dino>()).FirstOrDefault(static one => one is not null) is { } dino)
            look += $" on {dino.characterData.AssetName} {dino.netView?.ViewId}, {dino.dinoMeshRenderer?.Object.Name}, saddle {dino.saddle.Alive()?.ActiveSelf}";
        if (NetworkRoomInfo.IsPvPRoom && seen.CurrentBattleEntity is { } fighter)
            look += !fighter.IsInitialised ? ", unknown" : $", {(int)fighter.GetHP()} of {fighter.GetMaxHP()}, level {fighter.Level}, dead {fighter.IsDead}, casts {fighter.CurrentSpell?.GetType().Name}";
        if (NetworkRoomInfo.RoomType == RoomType.TeamPvP && TeamPvPManager.Instance is { } match)
            look += $", side {seen.netView.Owner?.GetTeam()}, {match.GetTeamScore(TeamNumber.one)} to {match.GetTeamScore(TeamNumber.two)}, {seen.netView.Owner?.GetScore()} by him";
        if (NetworkRoomInfo.IsSurvivalRoom && seen.CurrentBattleEntity is { SurvivalPlayer: { } survivor }) look += $", {survivor.points} points";
        return look;
    }

    static IEnumerable<(Label? Sign, string Truth)> Written()
    {
        foreach (var plate in Objects.All<MainViewCharacterInfoDisplay>())
        {
            yield return (plate.nameLabel, Net.PlayerName);
            yield return (plate.rankLabel, $"{OversightModel.Instance.PlayerXpBank.PlayerLevel}");
            if (Game.LocalRider?.CurrentBattleEntity is { IsInitialised: true } own)
                yield return (plate.healthLabel, $"{Terms.Number((int)own.CurrentHealth)} / {Terms.Number(MathF.Round(own.Stats.TotalHealth))}");
        }
        foreach (var purse in Objects.All<SupplyDisplayLabel>())
            yield return (purse.Object.Get<Label>(), Terms.Number(purse.waitsForRank && RankUpManager.Instance is { } ranks
                ? Math.Max(0, purse.supply.Amount - ranks.KeptBack(purse.supply)) : purse.supply.Amount));
        foreach (var medkit in Objects.All<DinoMedkitUI>())
            if (QuickHealController.MedicineForMount() is { } medicine) yield return (medkit.medkitQuantityLabel, Terms.Number(medicine.Amount));
        foreach (var medicine in Objects.All<MedicineButton>())
            if (medicine.Medicine is { } kind) yield return (medicine.quantityLabel, "x" + Terms.Number(kind.Amount));
        foreach (var canister in Objects.All<TamingItemButton>()) yield return (canister.itemAmountLabel, Terms.Number(canister.TamingItem.Amount));
        foreach (var home in Objects.All<HabitatEntranceManager>())
            if (home.builtHabitat?.habitatData is { } data) yield return (home.headingLabel, $"{data.InhabitantCount}/{data.PopulationCap}");

        foreach (var sign in Objects.All<Dino>().Select(static dino => (dino.characterData, dino.dinoBlueprint, Overlay: dino.battleEntity?.Overlay)))
            if (sign is { dinoBlueprint: { } record, Overlay: { } overlay and not MockBattleEntityOverlay })
            {
                yield return (overlay.levelLabel, Terms.Say("LVL {LEVEL}", ("LEVEL", record.Level)));
                if (NetworkRoomInfo.IsStoryRoom) yield return (overlay.characterNameLabel, Terms.Say(sign.characterData.Name));
            }

        foreach (var page in Objects.All<DinoPreviewer>())
            if (page.CurrentlyPreviewedDino?.dinoBlueprint is PlayerDino shown)
            {
                yield return (page.titleUI.levelNum, $"{shown.Level}");
                yield return (page.healthbarAndXP.healthLabel, $"{Terms.Number(shown.CurrentHealth)}/{Terms.Number(shown.Stats.TotalHealth)}");
                var (gained, needed) = shown.experienceBasedLeveller.Step;
                yield return (page.healthbarAndXP.xpLabel, needed > 0 ? $"{Terms.Number(gained)}/{Terms.Number(needed)}" : "");
                yield return (page.characterFeeder.Alive()?.costLabel, "-" + Terms.Number(shown.NextMeal));
                yield return (page.rideButton.quantityLabel,
                    $"{CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(shown.characterData.species)?.Amount ?? 0}");
            }
        foreach (var card in Objects.All<DinoCard>())
        {
            yield return (card.dinosaurName, card.DisplayDinoName.ToUpperInvariant());
            if (card.CorrespondingHabitatDino is { } own)
            {
                yield return (card.levelText, Terms.Say("LVL {LEVEL}", ("LEVEL", own.Level)));
                yield return (card.evoText, $"EVO {own.CurrentEvolutionLevel}");
            }
        }
        foreach (var window in Objects.All<UIAbilityWindow>())
            if (window.currentEntity is { } learner) yield return (window.pointsRemainingText, $"{Math.Max(0, learner.AbilityPoints)}");
        foreach (var thumb in Objects.All<UIAbilityThumb>())
            if (thumb.Ability.Alive() is { } ability) yield return (thumb.Level, $"{ability.Level}");

        foreach (var panel in Objects.All<IngredientPanel>())
            if (SupplyWith(panel.Icon.sprite) is { } needed && panel.AmountLabel.WrittenText.Split(" / ") is [_, var all])
                yield return (panel.AmountLabel, panel.FormatLabel(needed.Amount, int.Parse(string.Concat(all.Where(char.IsDigit)))));
        foreach (var slot in Objects.All<EvolveIngredientSlot>())
            if (SupplyWith(slot.icon.sprite) is { } needed) yield return (slot.quantityLabel, $"{Terms.Number(needed.Amount)}/{slot.quantityLabel.text.Split('/')[^1]}");
        foreach (var card in Objects.All<RecipePanel>())
            if (CraftingData.Instance!.Recipes.recipes.FirstOrDefault(recipe => recipe.ID == card.RecipeID) is { RecipeType: RecipeType.ITEM } recipe
                && CraftingData.Instance.CraftingResourcesAndCraftables.GetItem(recipe.Item) is { } made) yield return (card.quantityLabel, "x" + Terms.Number(made.Amount));

        foreach (var task in Objects.All<MainMenuQuestDisplay>())
            if (OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest is { Waiting: null } quest)
            {
                yield return (task.popout.title, Terms.Say(quest.Title));
                if (task.popout.displayType == QuestDisplayPopout.Display.FRACTION)
                    yield return (task.popout.objectiveCount, quest.IsCounted ? $"{quest.Progress}/{quest.requiredProgress}" : "");
            }

        if (TeamPvPManager.Instance is { pvpTeamScoreUI: var score, localPlayersTeam: not TeamNumber.none } match)
        {
            yield return (score.allyTeamScore, Terms.Number(match.GetTeamScore(match.localPlayersTeam)));
            yield return (score.enemyTeamScore, Terms.Number(match.GetTeamScore(match.enemyTeam)));
            yield return (match.pvpScoreUI.killCountLabel, $"{match.localPlayer?.currentScore}");
        }
        foreach (var survival in Objects.All<SurvivalUI>())
            if (survival.currentPlayer is { active: true } player)
            {
                yield return (survival.pointsLabel, Terms.Number(player.points));
                yield return (survival.hungerCounter, $"{(int)player.hungerResource.Value}");
                yield return (survival.thirstCounter, $"{(int)player.thirstResource.Value}");
            }
    }

    /// <summary>What keeps or disturbs a player who only stands in the world.</summary>
    static IEnumerable<string> Odd()
    {
        const float leastToSee = 0.02f;

        foreach (var body in Objects.All<Dino>())
            if (body.Alive() is { battleEntity: { IsInitialised: true } fighter, Injured: false } && !PlayerScreen.IsOnPage(body.Object))
            {
                if (body.animator.GetBool(AnimationManager.DEAD) != fighter.IsDead) yield return $"{body.Object.Path} is dead and stands, or lives and lies";
                if (fighter.Overlay is { IsVisible: true } sign and not MockBattleEntityOverlay
                    && MathF.Abs(sign.BarPercent - fighter.CurrentHealth / fighter.CurrentStats.TotalHealth) > leastToSee)
                    yield return $"the bar over {body.Object.Path} is wrong";
            }
        if (MusicController.Instance is not { } music || Game.LocalRider is not { isInTransition: false } rider || !PlayerScreen.IsPlayerInWorld) yield break;

        if (rider.riderAnim.GetBool(AnimationManager.ON_DINO) != rider.MountedDino is not null) yield return "he sits without a dinosaur, or stands on one";

        if (music.audioSource1.clip is null) yield return "there is no music";
        else if (!music.Muted && music.IsFadedOut) yield return "the music stays silent";
        if (!rider.IsFighting && !rider.IsAttacked && music.GetPlayingClipName() is { } piece
            && Objects.First<MainSceneMusicController>()?.battleMusciClipsNames.Contains(piece) == true) yield return "battle music goes on without a fight";
        if (!DialogueManager.IsAnybodyTalking && TutorialManager.Instance is not { tutorialIsRunning: true } && !rider.targetActionAI.performingAction)
        {
            if (rider.CurrentBattleEntity is { Dead: false, SurvivalPlayer: not { IsDrinking: true } } && !rider.joyPawn.CanMove) yield return "he cannot move";
            if (GameCamera.Instance is { InputDisabled: true }) yield return "he cannot look around";
            if (!rider.IsFighting && NetPlayersManager.instance is { IsHidingOtherPlayers: true } others && !others.IsHidingFor(HidingReason.Quest))
                yield return "the others stay hidden";
        }
        if (Time.Scale != 1) yield return "time runs at " + Time.Scale;
        if (SoundManager.Instance?.Object.Get<AudioSource>() is { IsPlaying: true, loop: true } loop
            && !Objects.All<NumberDisplayLabel>().Any(static number => number.isLerping)) yield return loop.clip?.Name + " is heard, and nothing counts";
    }

    /// <summary>In square brackets stand colours.</summary>
    [GeneratedRegex(@"(?<!\[\w*)\d{4}")] private static partial Regex BareNumber { get; }

    static Supply? SupplyWith(string picture) => picture == "" ? null
        : CraftingData.Instance!.CraftingResourcesAndCraftables.CraftingItems.Cast<Supply>()
            .Concat([SupplyContainer.Instance.Gold, SupplyContainer.Instance.Gems, SupplyContainer.Instance.Meat]).FirstOrDefault(one => one.SpriteName == picture);

    static bool IsInSight(Label? label)
    {
        if (label.Alive() is not { IsActive: true, text: not "" } shown) return false;

        for (SceneObject? next = shown.Object; next.Alive() is { } here; next = here.Parent)
            if (here.Get<Widget>() is { alpha: < 0.1f } || here.Get<Panel>() is { alpha: < 0.1f }) return false;
        return true;
    }
}
