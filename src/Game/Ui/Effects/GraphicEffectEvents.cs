namespace PexloGames;

/// <summary>What happens to a widget. Each is named like the method of the effects that answers it.</summary>
public enum GraphicEffectEvents { OpenEffect, CloseEffect, PressEffect, ReleaseEffect, ClickEffect, MoveInEffect, MoveOutEffect, ShowEffect, HideEffect }

/// <summary>Answers events of an emitter above it. Where something is immediate the end is reached at once.</summary>
public interface IGraphicEffect : IComponent;

public interface IToggleEffect : IGraphicEffect
{
    void OpenEffect(bool isImmediate);
    void CloseEffect(bool isImmediate);
}

public interface IButtonEffect : IGraphicEffect
{
    void PressEffect(bool isImmediate);
    void ReleaseEffect(bool isImmediate);
    void ClickEffect(bool isImmediate);
}

public interface IParentEffect : IGraphicEffect
{
    /// <summary>It is still on its way in or out.</summary>
    bool IsAnimating { get; }
    void MoveInEffect(bool isImmediate);
    void MoveOutEffect(bool isImmediate);
}

public interface IPanelEffect : IGraphicEffect
{
    void ShowEffect(bool isImmediate);
    void HideEffect(bool isImmediate);
}

/// <summary>Has two states, between which whoever owns it switches.</summary>
public interface IGraphicEffectSwitch : IComponent
{
    void SetActive(bool doEffect, bool isImmediate);
}
