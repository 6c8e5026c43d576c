namespace PexloGames;

/// <summary>Slides a panel when the next talk is over.</summary>
public sealed class TriggerFoldoutSlide : InSceneActivation
{
    public FoldoutEffectSlide? foldoutEffectSlide;
    public bool open = true;

    public override void Activate(SceneReference sceneRef)
    {
        if (DialogueManager.Instance is not { } dialogue) return;
        Hear(dialogue.OnConversationFinished, OnConversationFinished);
    }

    [ByName]
    public void TriggerSlide()
    {
        if ((foldoutEffectSlide.Alive() ?? Object.Get<FoldoutEffectSlide>()) is not { } slide) return;
        if (open) slide.OpenEffect(true);
        else slide.CloseEffect(true);
    }

    protected override void OnDestroyed() => StopListening();

    void OnConversationFinished(object? sender, ConversationArgs talk)
    {
        StopListening();
        TriggerSlide();
    }

    void StopListening() => Unhear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);
}
