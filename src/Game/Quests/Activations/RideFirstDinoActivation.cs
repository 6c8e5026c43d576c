/*
 * Once the player is in the base, the dinosaur that is out goes home and he mounts the first one
 * of the first occupied habitat, healed to full. OnNewScene starts RideWhenThere, which waits
 * until that habitat's Dinos list is filled.
 */
namespace PexloGames;

/// <summary>Puts the player onto his first dinosaur when he is in the base.</summary>
public sealed class RideFirstDinoActivation : QuestActivation
{
    protected override void ActivateImpl()
    {
        if (Game.LocalRider is not { MountedDino: null } || EnvironmentSceneChanger.instance is not { } changer) return;

        // Comes before the direct call, which unsubscribes again if he is in the base already.
        Hear(StoryPlay.AreaEntered, OnNewScene);
        OnNewScene(changer.CurrentRoomScene);
    }

    void OnNewScene(SceneReference scene)
    {
        if (scene != EnvironmentSceneChanger.instance?.BaseScene) return;

        Unhear(StoryPlay.AreaEntered, OnNewScene);
        if (Game.CurrentOutOfHabitatDino.Alive() is { } outside) HabitatManager.Instance.ReturnToHabitat(outside);
        if (HabitatManager.Instance.builtHabitatsInScene.Find(static habitat => habitat.habitatData.InhabitantCount > 0) is { } home)
            home.Start(RideWhenThere(home));
    }

    static IEnumerator<Wait> RideWhenThere(Habitat habitat)
    {
        while (habitat.Dinos.Count == 0) yield return Wait.NextFrame;
        // Checked again, as he may have mounted during the wait.
        if (Game.LocalRider is { MountedDino: null }
            && HabitatManager.Instance.MoveOutOfHabitat(habitat.Dinos[0], habitat, playAsWild: false)?.battleEntity is { } fighter)
            fighter.Heal(fighter.GetMaxHP());
    }
}
