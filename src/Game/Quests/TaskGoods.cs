namespace PexloGames;

/// <summary>What a task asks the player to hand over.</summary>
public static class TaskGoods
{
    /// <summary>
    /// Whoever has used it up is given it again if it came with the task, and hands it over at once, so that he cannot use it up once more. Others can
    /// pay with gems.
    /// </summary>
    public static void HandOver(SupplyRequirementsDictionary things, Action taken)
    {
        if (Till.Pay(things, taken)) return;
        if (OversightModel.Instance.StoryQuestController.QuestsModel?.GiveWhatTaskTakes(things.Keys) == true && Till.Pay(things, taken)) return;

        OversightModel.Instance.ShowNeedMoreCurrencyDialog(taken, null, null, 0, "DialogueBody_NeedItems", showCurrencyParents: true, resources: things);
    }
}
