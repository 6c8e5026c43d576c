namespace PexloGames;

/// <summary>What a task asks the player to hand over.</summary>
public static class TaskGoods
{
    /// <summary>Whoever has used it up is given it again if it came with the task. Others can pay with gems.</summary>
    public static void HandOver(SupplyRequirementsDictionary things, Action taken)
    {
        if (Till.Pay(things, taken) || OversightModel.Instance.StoryQuestController.QuestsModel?.GiveWhatTaskTakes(things.Keys) == true) return;

        OversightModel.Instance.ShowNeedMoreCurrencyDialog(taken, null, null, 0, "DialogueBody_NeedItems", showCurrencyParents: true, resources: things);
    }
}
