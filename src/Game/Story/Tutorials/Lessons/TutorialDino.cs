namespace PexloGames;

/// <summary>The dinosaur with which a new player learns.</summary>
public static class TutorialDino
{
    /// <summary>The one that is with him; else the first in his first habitat.</summary>
    public static Dino? First => Game.CurrentOutOfHabitatDino.Alive() ?? FirstAtHome;

    public static Dino? FirstAtHome => HabitatManager.Instance.Alive() is { builtHabitatsInScene: [{ Dinos: [var first, ..] }, ..] } ? first : null;

    /// <summary>Looks at it, and lets an unseen widget follow it.</summary>
    public static UIFollowTarget? Mark(Template mark)
    {
        if (First is not { } first || MainSceneUIManager.Instance is not { uiOverlayDisplayer: { } overlays } ui) return null;

        ui.mainViewNavigator?.MoveToLookAt(first.Object);
        return overlays.SpawnUIOverlayForTransform(first.Object, mark, null, 0);
    }

    /// <summary>Where a click is sure to hit a dinosaur.</summary>
    public static SceneObject BackOf(Dino dino) => dino.saddleNode.Alive() ?? dino.Object;
}
