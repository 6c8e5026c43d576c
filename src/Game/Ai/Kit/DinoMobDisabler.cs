namespace PexloGames;

/// <summary>Disables herds as soon as a fight of the story names its object, and enables them again when it is asked to.</summary>
public sealed class DinoMobDisabler : Component
{
    public DinoMob[] mobsToDisable = [];

    QuestObjective? fight;

    public void ToggleMob(bool on)
    {
        foreach (var mob in mobsToDisable)
        {
            if (on)
            {
                mob.ClearDinos();
                mob.SpawnDinos();
                mob.Enabled = true;
            }
            else mob.ClearDinosAndDisable();
            mob.Object.ActiveSelf = on;
        }
    }

    protected override void Tick()
    {
        if (OversightModel.Instance?.StoryQuestController.GetCurrentQuestObjective() is not BattleQuest { SpawnIn: true } now || now == fight) return;

        fight = now;
        if (now.dinoMobDisablerTransform.FindIn(Object.Scene!) == Object) ToggleMob(false);
    }
}
