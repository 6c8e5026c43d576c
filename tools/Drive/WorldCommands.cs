/*
 * Changes the state of the game directly instead of through keys: it loads scenes, moves the
 * player, sets his rank and quests, and hands out or places dinosaurs. Do treats "scene" apart,
 * then enters the game for the rest of the call, checks what the verb needs and passes the work to
 * static helpers. The helpers count on being inside game.Enter() and on those checks, which is why
 * they use the rider and the terrain without testing for null. A form that is not known returns
 * false, while a known one with an unknown name throws.
 */
using System.Numerics;
using Engine;
using PexloGames;
using static ICommands;

/// <summary>Commands that a player does not have: they move him to any place or part of the story, and give him any dinosaur.</summary>
sealed class WorldCommands(RunningGame game, ScriptedPlayer player) : ICommands
{
    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;

    public bool Do(string verb, string[] words)
    {
        // This verb lets frames run before and after the load, so it is handled ahead of the Enter
        // that spans the other verbs, and enters only for the load itself.
        if (verb == "scene" && words is [var scene])
        {
            const float longestStart = 10;
            player.RunUntil(static () => LoadingScreenController.Instance is { IsShowing: false }, longestStart); // or it would stay over the scene
            using (game.Enter()) Scenes.Load(scene);
            player.Run(0.5f);
            return true;
        }

        using var _ = game.Enter();
        // "cheat", "quality" and "log" are left out, as they work without a rider.
        if (verb is "go" or "at" or "story" or "done" or "ride" or "pen" or "meet" or "beat" or "learn" && Game.LocalRider is null)
            throw new InvalidOperationException($"'{verb}' needs a player in the world: begin, and run until he stands there");
        if (verb is "at" or "meet" && Terrain.Active is null) throw new InvalidOperationException($"'{verb}' needs land, and there is none yet");

        switch (verb, words)
        {
            case ("go", [var area, .. var mode]):
                // The second word is optional and must name a RoomType; without it the room is
                // Normal.
                SceneLoader.PrepareAndLoadNewScene(new(SceneNames.PathOf(area) ?? throw new ArgumentException($"There is no area '{area}'")), mode is [var one] ? Enum.Parse<RoomType>(one) : RoomType.Normal);
                break;
            // The guard keeps object names of three words out of this case: "at Old Stone Bridge"
            // has no number in front and falls through to the search by name.
            case ("at", [var x, var z, var yaw]) when float.TryParse(x, out float east): PutAt(east, Number(z), Number(yaw)); break;
            case ("at", _): PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named(string.Join(' ', words)) ?? throw new ArgumentException($"There is no '{string.Join(' ', words)}' here")); break;
            case ("story", [var rank, var group]): GoTo(int.Parse(rank), int.Parse(group)); break;
            case ("done", _):
                // Each open quest is given its whole required amount as the quantity reached.
                foreach (var quest in Story.QuestsModel!.GetCurrentUncompletedQuests()) Story.QuestsModel.CheckQuantityMet(quest, quest.requiredProgress);
                break;
            case ("ride", [var species, var evolution]): Ride(species, int.Parse(evolution)); break;
            case ("pen", [var species, var level]): PutIntoPen(species, int.Parse(level)); break;
            case ("meet", [var species, var level, var ahead]): Meet(species, int.Parse(level), Number(ahead)); break;
            case ("beat", _): Beat(); break;
            case ("learn", [var levels]): Learn(int.Parse(levels)); break;
            case ("cheat", _):
                if (DevConsole.Instance is not { } console) throw new InvalidOperationException("There is no console here: it comes with the main scene");
                console.HandleDevCommand(game.Setup.Settings.ConsoleWord + string.Concat(words));
                break;
            case ("quality", [var level]): GraphicsManager.ChangeQualityLevel(int.Parse(level)); break;
            case ("log", _):
                foreach (var entry in Log.Entries) Console.WriteLine($"{entry.Level}: {entry.Text}");
                break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// MovePlayerToPosition takes an object, so a new one is made to carry the position and the
    /// turn.
    /// </summary>
    static void PutAt(float x, float z, float yaw)
    {
        SceneObject place = new("Place");
        place.Position = OnGround(new(x, 0, z));
        place.Rotation = Turn.Yaw(yaw);
        PlayerSpawner.instance!.MovePlayerToPosition(place);
    }

    /// <summary>
    /// HeightAt counts from the terrain's own position, so that is added: land at -10 with a height
    /// of 35 gives 25. The Y passed in is ignored.
    /// </summary>
    static Vector3 OnGround(Vector3 place) => place with { Y = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place) };

    /// <summary>
    /// The order matters: activations are reset first, then the rank is set, then the quest group,
    /// and last the experience, which is computed from the quests that the new rank and group leave
    /// completed.
    /// </summary>
    static void GoTo(int rank, int group)
    {
        Objects.First<OfferStartController>()?.usePopup = false; // it would lie over all that follows
        if (Assets.Load<LevelQuestList>("story/Rank " + rank) is { } list) // what it has changed in the areas, it is to change again
        {
            // Groups count from 0, so a rank with 4 groups takes 0 to 3, and the message names 3
            // as the last.
            if (group >= list.LevelQuests.Count) throw new ArgumentException($"The last quests of rank {rank} are {list.LevelQuests.Count - 1}");
            foreach (var change in list.Activations.Concat(list.LevelQuests.SelectMany(static quests => quests.repeatableQuestActivations))) change.ResetActivation();
        }
        var bank = OversightModel.Instance.PlayerXpBank;
        if (bank.PlayerLevel != rank) bank.DevSetPlayerLevel(rank);
        Story.SetCurrentQuestGroupIndex(group);
        // The level is compared again, because the experience is computed from the quest list of
        // the current rank and fits only if the player really has the rank asked for.
        if (Story.QuestsModel is ProgressQuestModel model && bank.PlayerLevel == rank) // or what he did before the jump would end the rank too early
            bank.InitialiseXP(model.GetNumCompletedQuests(), model.GetCurrentRankQuestList().GetNumberOfQuests());
    }

    static CharacterData Breed(string name) => Assets.Load<CharacterData>("species/" + name) ?? throw new ArgumentException($"No species is called {name}");

    /// <summary>
    /// The dinosaur has to be added to the habitat first: that yields the blueprint to saddle, and
    /// its FacilityEntityID is what MoveOutOfHabitat needs to hand it to the rider.
    /// </summary>
    static void Ride(string species, int evolution)
    {
        var granted = (PlayerDino)HabitatManager.Instance.AddDino(Breed(species), evolution).dinoBlueprint!;
        granted.SetIsSaddled(true);
        HabitatManager.Instance.MoveOutOfHabitat(granted.FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: false);
    }

    static void PutIntoPen(string species, int level)
    {
        var wild = DinoBlueprint.CreateDinoBlueprint(Breed(species), level, 1, -1, storyAIDino: true);
        PenManager.Instance!.AddToPen(DinoSpawner.SpawnOfflinePlayerDino(wild, null));
    }

    static void Beat()
    {
        var me = Game.LocalRider!.battleEntity;
        // Squared distances give the same nearest fighter as real ones. If no living dinosaur of
        // the game's own is there, MinBy returns null and nothing happens.
        BattleEntity.All.Where(static fighter => fighter is { IsNPC: true, IsDino: true, IsDead: false })
            .MinBy(fighter => Vector3.DistanceSquared(fighter.Object.Position, me.Object.Position))?.ApplyDamage(me, 1e6f);
    }

    /// <summary>
    /// The levels go to the mounted dinosaur. After that its spells still at level 0 rise by one,
    /// while basic abilities and spells already learnt stay as they are. Without a ridden battle
    /// entity it ends after the first step.
    /// </summary>
    static void Learn(int levels)
    {
        (Game.CurrentMountedDino?.dinoBlueprint as PlayerDino)?.LevelUp(levels);
        if (Game.LocalDinoBattleEntity is not { } ridden) return;

        foreach (var spell in ridden.Spells)
            if (!spell.IsBasicAbility && spell.Level == 0) spell.LevelUp();
        ridden.Stamina = 1;
    }

    static void Meet(string species, int level, float ahead)
    {
        var wild = DinoBlueprint.CreateDinoBlueprint(Breed(species), level, 1, -1, storyAIDino: true);
        var me = Game.LocalRider!.MountedDino?.Object ?? Game.LocalRider.Object;
        // The forward direction is flattened and brought back to length 1, so "ahead" is a
        // distance over the map even when the mount looks up or down a slope. The height comes
        // from the ground at the new place, and the newcomer is turned to face the player.
        var place = OnGround(me.Position + (me.Forward with { Y = 0 }).Normalised() * ahead);
        DinoSpawner.SpawnAIDino(wild, null, place, Turn.Look(me.Position - place), worldPositionStays: true, isOwnedByPlayer: false);
    }
}
