namespace PexloGames;

// Dinosaurs that move in, go outside with the player, return, and leave for good.
partial class HabitatManager
{
    const string lastOutKey = "LastDinoOut";

    /// <summary>
    /// The dinosaur that the player rode last, or was told to ride instead. The index opens with it. It is saved, so a new run of the game
    /// knows it too.
    /// </summary>
    public PlayerDino? LastOut => GetAllInhabitants().Find(static dino => dino.FacilityEntityID == Preferences.Protected.GetInt(lastOutKey, -1));

    /// <summary>The one that the player takes out next, unless he chooses: {Mount} offers it, and the arrows lead to it.</summary>
    public PlayerDino? NextOut => LastOut ?? GetAllInhabitants().MaxBy(static dino => (dino.IsSaddled, OwnMount.CanGetSaddle(dino), dino.Level));

    public void LetRideNext(PlayerDino dino) => Preferences.Protected.SetInt(lastOutKey, dino.FacilityEntityID);

    /// <summary>Forgets a dinosaur that does not belong to the player any more, because the next new one may get the same ID.</summary>
    public static void ForgetRideOn(int dinoID)
    {
        if (Rider.lastMountedDinoID == dinoID) Rider.lastMountedDinoID = -1;
        if (Preferences.Protected.GetInt(lastOutKey, -1) == dinoID) Preferences.Protected.Delete(lastOutKey);
    }

    /// <summary>
    /// Gives the player a new dinosaur. If no habitat has room, one of its class is upgraded at once, or a new one is built. If that
    /// is impossible too, the dinosaur waits in the holding pen.
    /// </summary>
    public Dino AddDino(CharacterData dinoData, int evolutionLevel)
    {
        dinoData.Unlocked = true;
        var blueprint = DinoBlueprint.CreateDinoBlueprint(dinoData, DifficultyCurves.MIN_DINO_LEVEL, evolutionLevel, -1, storyAIDino: false);
        var dino = DinoSpawner.SpawnOfflinePlayerDino(blueprint, rider);
        if (TryMoveToHabitat(dino)) return dino;

        MakeRoom(dinoData.GetHabitatForChar());
        if (!TryMoveToHabitat(dino)) PenManager.Instance?.AddToPen(dino);
        return dino;
    }

    /// <summary>Moves the dinosaur into the first habitat that has room for its species.</summary>
    public bool TryMoveToHabitat(Dino dinoScript)
    {
        if (dinoScript.IsMounted)
        {
            Tell.Player("Unmount the dino first!");
            return false;
        }
        if (FreeHabitat(CharacterData.HabitatOf(dinoScript.species)) is not { } habitat) return false;

        MoveToHabitat(dinoScript, habitat);
        return true;
    }

    /// <summary>If the base is not loaded, only the record moves and the body is destroyed.</summary>
    public void MoveToHabitat(Dino dino, HabitatData habitatData)
    {
        if (GetHabitatWithID(habitatData.habitatID) is { } habitat)
        {
            MoveToHabitat(dino, habitat);
            return;
        }
        habitatData.AddDino(dino);
        PenManager.Instance?.RemoveCharacterInPen(dino, destroyDino: false);
        inhabitantCountChanged.Value.Raise();
        Objects.Destroy(dino.Object);
        inhabitantsChanged.Value.Raise();
    }

    public void MoveToHabitat(Dino dino, Habitat habitat)
    {
        habitat.habitatData.AddDino(dino);
        PenManager.Instance?.RemoveCharacterInPen(dino, destroyDino: false);
        inhabitantCountChanged.Value.Raise();
        Show(dino, habitat);
        inhabitantsChanged.Value.Raise();
    }

    /// <summary>Creates the body of a dinosaur that already lives in the habitat.</summary>
    public void SpawnDinoInHabitat(PlayerDino dinoChar, Habitat habitat) => Show(DinoSpawner.SpawnOfflinePlayerDino(dinoChar, rider), habitat);

    /// <summary>Sends a dinosaur home from outside. Its rider dismounts first, and a defeated dinosaur recovers.</summary>
    public void ReturnToHabitat(Dino dino)
    {
        if (dino.Dead)
        {
            dino.animator.SetBool("Dead", false);
            dino.battleEntity?.RevivePVE();
        }
        if (rider.MountedDino == dino) rider.DismountInstant();
        dino.OutOfHabitat = false;
        Rider.lastMountedDinoID = -1;
        if (GetHabitatWithID(dino.habitatID) is { } habitat)
        {
            var inside = DinoSpawner.SpawnOfflinePlayerDino(dino.dinoBlueprint!, rider);
            MoveToHabitat(inside, habitat);
            dinoAdded.Value.Raise(inside); // the first time was for the new body, this one is for the return
            Objects.Destroy(dino.Object);
        }
        else if (GetHabitatData(dino.habitatID) is { } data) MoveToHabitat(dino, data);
        else Debug.LogError($"{dino.Object.Name} has no habitat to return to");
    }

    /// <summary>Takes a dinosaur out of its habitat in the base. All players see it, and the player mounts it or plays as it.</summary>
    public Dino? MoveOutOfHabitat(Dino dino, Habitat habitat, bool playAsWild)
    {
        ReturnWhoIsOut();
        if (habitatNodesParent is not { } nodes)
        {
            Debug.LogError("Could not find habitat nodes parent");
            return null;
        }
        var playerDino = (PlayerDino)dino.dinoBlueprint!;
        float yaw = nodes.RespawnPoint is { } respawn ? Turn.Angles(respawn.Rotation).Y : 0;
        var outside = DinoSpawner.SpawnOnline(playerDino, dino, rider.Object.Position, Turn.Yaw(yaw));
        habitat.RemoveDino(dino);
        TakeOut(outside, playerDino, playAsWild);
        Objects.Destroy(dino.Object);
        OnInhabitantSelected.Raise(playerDino);
        inhabitantCountChanged.Value.Raise();
        dinoRemoved.Value.Raise(dino, false);
        inhabitantsChanged.Value.Raise();
        return outside;
    }

    /// <summary>Brings a dinosaur to the player, wherever he is.</summary>
    public Dino? MoveOutOfHabitat(int dinoID, Rider rider, bool progressQuest, bool playAsWild)
    {
        ReturnWhoIsOut();
        if (GetInhabitant(dinoID) is not { } playerDino) return null;

        var outside = DinoSpawner.SpawnOnline(playerDino, rider, rider.Object.Position, rider.Object.Rotation);
        if (GetHabitatWithID(outside.habitatID) is { } habitat && habitat.GetDino(dinoID) is { } inside)
        {
            habitat.RemoveDino(inside);
            dinoRemoved.Value.Raise(inside, false);
            Objects.Destroy(inside.Object);
        }
        TakeOut(outside, playerDino, playAsWild);
        if (progressQuest) OnInhabitantSelected.Raise(playerDino);
        inhabitantCountChanged.Value.Raise();
        inhabitantsChanged.Value.Raise();
        return outside;
    }

    /// <summary>Called when the player mounts a dinosaur that was outside already.</summary>
    public void TellRide(Dino dino)
    {
        if (dino.dinoBlueprint is PlayerDino playerDino) OnInhabitantSelected.Raise(playerDino);
    }

    /// <summary>Removes a dinosaur that was sold.</summary>
    public void RemoveDino(Dino dino)
    {
        if (GetHabitatWithID(dino.habitatID) is not { } habitat) return;

        inhabitantCountChanged.Value.Raise();
        dinoRemoved.Value.Raise(dino, true);
        dino.battleEntity?.ClearKeys();
        habitat.DeleteDino(dino);
        Objects.Destroy(dino.Object);
        inhabitantsChanged.Value.Raise();
    }

    static void Show(Dino dino, Habitat habitat)
    {
        habitat.AddDino(dino);
        dino.dinoPositionStatus = Dino.DinoPositionStatus.isInHabitat;
        dino.LiveIn(habitat);
        dinoAdded.Value.Raise(dino);
    }

    /// <summary>The dinosaur's living body if it is the one outside, or null.</summary>
    public static Dino? FindOutside(DinoBlueprint wanted) =>
        Game.CurrentOutOfHabitatDino.Alive() is { Dead: false } outside && outside.dinoBlueprint?.FacilityEntityID == wanted.FacilityEntityID ? outside : null;

    /// <summary>Like <see cref="FindOutside"/>, but null if the player has left it so far behind that it has to be brought to him.</summary>
    public static Dino? FindBesidePlayer(DinoBlueprint wanted) =>
        FindOutside(wanted) is { } outside && Game.LocalRider is { } player && OwnMount.IsInReach(outside, player) ? outside : null;

    /// <summary>
    /// True during a fight for whoever has one outside, and he is told that he has to wait: a fresh one would replace the hurt one. A walker may fetch
    /// a dinosaur from home, as he is told to, also while his last one lies there.
    /// </summary>
    public bool RefusesChangeInFight() => Game.CurrentOutOfHabitatDino.Alive() is { Dead: false } && Needs.Peace.RefusePlayer();

    /// <summary>The next one comes to where the player is, and can't carry him in the air.</summary>
    void ReturnWhoIsOut()
    {
        rider.Uproot();
        if (Game.CurrentOutOfHabitatDino.Alive() is { } other) ReturnToHabitat(other);
    }

    void TakeOut(Dino outside, PlayerDino playerDino, bool playAsWild)
    {
        var room = StandingRoom.ForMount(outside, outside.Object.Position);
        (outside.Object.Position, outside.Object.Rotation) = room.Nearest(outside.Object.Position, outside.Object.Rotation); // he may stand at a wall
        outside.OutOfHabitat = true;
        habitatFacility.SetEntityPresence(playerDino, false);
        if (!playAsWild || playerDino.IsSaddled) LetRideNext(playerDino); // without a saddle it only fights in matches
        if (playAsWild) rider.BecomeDinoInstant(outside);
        else rider.MountInstant(outside);
    }
}
