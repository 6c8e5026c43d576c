namespace PexloGames;

/// <summary>A gate to another area. The player clicks it or walks through it.</summary>
public sealed class ChangeSceneGate : Component, IRaycastInteractable
{
    /// <summary>Only the first entry is used.</summary>
    public SceneReference[] scenesToLoad = [];
    public RoomType roomType;

    readonly Threshold threshold = new(isForFlyers: true);
    Component? question;

    [ByName]
    public void OnInteraction()
    {
        if (!Enabled || question.Alive() is not null || SceneLoader.loadingScene || EnvironmentSceneChanger.instance?.CurrentRoomScene == scenesToLoad[0])
            return;

        question = Tell.Ask("You're Leaving the Area",
            Terms.Say("Are you sure you want to leave the area?", ("AREA", Terms.Say(scenesToLoad[0].SceneName))), LoadSceneInstantly);
    }

    [ByName]
    public void LoadSceneInstantly()
    {
        bool isInWorld = Object.Get<Widget>() is null;
        if (isInWorld && !SceneLoader.loadingScene) OversightModel.Instance?.StoryQuestController.GoThrough(this);
        SceneLoader.PrepareAndLoadNewScene(scenesToLoad[0], roomType);
    }

    protected override void OnTriggerEnter(Collider other) => Ask(other, isNew: true);
    protected override void OnTriggerStay(Collider other) => Ask(other, isNew: false);

    void Ask(Collider other, bool isNew)
    {
        if (threshold.IsCrossed(other, isNew)) OnInteraction();
    }
}
