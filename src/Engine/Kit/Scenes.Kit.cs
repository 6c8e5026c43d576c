namespace Engine;

public static partial class Scenes
{
    /// <summary>The name is the last part of the path. Returns null if the scene is not loaded.</summary>
    public static Scene? ByName(string name) => stage.Value.Loaded.Find(scene => scene.Name == name);

    /// <summary>The scene appears at the start of the next frame.</summary>
    public static SceneLoad LoadNow(string pathOrName, LoadMode mode = LoadMode.Single)
    {
        var (load, file) = Begin(pathOrName, mode);
        try
        {
            load.Arrive(RunningGame.Current.Setup.Content.Read(file));
        }
        catch (ContentException failure)
        {
            Fail(load, failure);
        }
        return load;
    }
}
