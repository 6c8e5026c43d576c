namespace PexloGames;

/// <summary>The events that emitters send. Each has the name of the method that handles it.</summary>
public enum GraphicEffectEvents { OpenEffect, CloseEffect, PressEffect, ReleaseEffect, ClickEffect, MoveInEffect, MoveOutEffect, ShowEffect, HideEffect }

/// <summary>An effect that handles events of an emitter. If an event is immediate, the effect shows its end at once.</summary>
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
    /// <summary>True while the animation is running.</summary>
    bool IsAnimating { get; }
    void MoveInEffect(bool isImmediate);
    void MoveOutEffect(bool isImmediate);
}

public interface IPanelEffect : IGraphicEffect
{
    void ShowEffect(bool isImmediate);
    void HideEffect(bool isImmediate);
}

/// <summary>An effect with two states, which its owner sets.</summary>
public interface IGraphicEffectSwitch : IComponent
{
    void SetActive(bool doEffect, bool isImmediate);
}
