namespace PexloGames.Tests;

/// <summary>A player without an area to walk in, and the camera that looks over his head along z.</summary>
static class LocalPlayer
{
    public static Rider Enter(int rank = 4)
    {
        var services = new SceneObject("Services");
        services.Add<ProgressQuestController>();
        services.Add<OversightModel>().PlayerXpBank.DevSetPlayerLevel(rank);

        var eye = new SceneObject("Eye") { Tag = "MainCamera" };
        eye.Add<Camera>();
        GameCamera.Instance = eye.Add<GameCamera>();
        GameCamera.Instance.Camera = eye.Get<Camera>()!;

        var rider = Objects.Copy(Assets.Template("HumanRider (Male)")!).Get<Rider>()!;
        Objects.Create<PlayerSpawner>().localPlayerRiderScript = rider;
        return rider;
    }
}
