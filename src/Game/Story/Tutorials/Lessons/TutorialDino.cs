namespace PexloGames;

/// <summary>The dinosaur that a new player learns with.</summary>
public static class TutorialDino
{
    /// <summary>At the height of its belly. For who stands beside it, its back is behind the buttons at the top of the screen.</summary>
    const float markHeight = 1.5f;

    /// <summary>The dinosaur that is outside with the player, or else the first one in his first habitat.</summary>
    public static Dino? First => Game.CurrentOutOfHabitatDino.Alive() ?? FirstAtHome;

    public static Dino? FirstAtHome => HabitatManager.Instance.Alive()?.FirstAtHome;

    /// <summary>Turns the camera to the dinosaur and attaches an invisible widget to it, which steps can point at.</summary>
    public static UIFollowTarget? Mark(Template mark)
    {
        if (First is not { } first || MainSceneUIManager.Instance is not { uiOverlayDisplayer: { } overlays } ui) return null;

        ui.mainViewNavigator?.MoveToLookAt(first.Object);
        return overlays.SpawnUIOverlayForTransform(first.Object, mark, null, markHeight);
    }

    /// <summary>A part of the dinosaur that a click is sure to hit.</summary>
    public static SceneObject BackOf(Dino dino) => dino.saddleNode.Alive() ?? dino.Object;
}
