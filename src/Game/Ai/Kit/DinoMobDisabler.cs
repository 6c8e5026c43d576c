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
        var now = OversightModel.Instance?.StoryQuestController.QuestsModel?.GetCurrentQuests().OfType<BattleQuest>()
            .FirstOrDefault(quest => quest.SpawnIn && quest.dinoMobDisablerTransform.FindIn(Object.Scene!) == Object);
        if (now == fight) return;

        fight = now;
        if (fight is not null) ToggleMob(false);
    }
}
