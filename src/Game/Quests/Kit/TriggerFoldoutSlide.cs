/*
 * Activation only starts listening; the panel moves once a conversation finishes. TriggerSlide can
 * also be called directly, without waiting.
 */
namespace PexloGames;

/// <summary>Slides a panel when the next talk is over.</summary>
public sealed class TriggerFoldoutSlide : InSceneActivation
{
    public FoldoutEffectSlide? foldoutEffectSlide;
    public bool open = true;

    public override void Activate(SceneReference sceneRef) => Hear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);

    [ByName]
    public void TriggerSlide()
    {
        // An unassigned panel is replaced by one on this object; with neither, nothing happens.
        if ((foldoutEffectSlide.Alive() ?? Object.Get<FoldoutEffectSlide>()) is not { } slide) return;
        if (open) slide.OpenEffect(true);
        else slide.CloseEffect(true);
    }

    void OnConversationFinished(object? sender, ConversationArgs talk)
    {
        // Stops listening first, so later talks don't move the panel again.
        Unhear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);
        TriggerSlide();
    }
}
