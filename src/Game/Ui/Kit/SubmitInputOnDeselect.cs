namespace PexloGames;

/// <summary>Submits the text of an input field when the player clicks elsewhere.</summary>
public sealed class SubmitInputOnDeselect : Component, IPointerListener
{
    WidgetCollider? colliderRef;
    TextInput? inputRef;

    protected override void OnStarted() => (colliderRef, inputRef) = (Object.Get<WidgetCollider>(), Object.Get<TextInput>());

    void IPointerListener.OnSelect(bool isSelected)
    {
        colliderRef.Alive()?.Enabled = !isSelected;
        if (!isSelected) inputRef.Alive()?.Submit();
    }
}
