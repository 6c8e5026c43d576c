/*
 * Steers the indicator it is given, but destroys the one held in tutorialIndicator, and hides the
 * label.
 */
namespace PexloGames;

public partial class TutorialUIUnit
{
    public void PointToObject(SceneObject target, TutorialIndicator indicator, Vector3 pointFromDir) => indicator.StartTracking(target, pointFromDir);

    [ByName] public void HideLabel() => LabelParent.Hide();
    [ByName] public void DestroyIndicator() => Objects.Destroy(tutorialIndicator);
}
