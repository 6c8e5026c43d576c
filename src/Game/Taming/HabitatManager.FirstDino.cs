namespace PexloGames;

public sealed partial class HabitatManager
{
    const string FIRST_DINO_KEY = "HasMetFirstDino";

    /// <summary>From here on players may command their dinosaurs.</summary>
    const int rankForRiding = 4;

    /// <summary>A saddled Triceratops waits for whoever comes to the base for the first time.</summary>
    [Unfinished("the story will bring the player and the first dinosaur together")]
    void LetFirstDinoWait(SceneReference scene)
    {
        if (!NetworkRoomInfo.IsStoryRoom || EnvironmentSceneChanger.instance?.PlayerIsInBaseScene() != true || Preferences.Protected.GetBool(FIRST_DINO_KEY)) return;

        Preferences.Protected.SetBool(FIRST_DINO_KEY, true);
        if (OversightModel.Instance.PlayerXpBank is { PlayerLevel: < rankForRiding } bank) bank.DevSetPlayerLevel(rankForRiding);
        if (InhabitantCount > 0) return;

        AddDino(CharacterDataContainer.GetCharacterData((int)CharacterDataList.DinosaurIDs.TriceratopsA), 1);
        var first = GetAllInhabitants()[0];
        first.SetIsSaddled(true);
        var outside = MoveOutOfHabitat(first.FacilityEntityID, rider, progressQuest: false, playAsWild: false)!;
        rider.DismountInstant();

        var player = rider.Object;
        if (Navigation.Sample(player.Position + player.Forward * 6 - player.Right * 3, out var place, 8)) outside.Object.Position = place;
        outside.Object.Rotation = player.Rotation * Turn.Yaw(110);
    }
}
