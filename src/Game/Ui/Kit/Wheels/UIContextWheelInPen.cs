namespace PexloGames;

/// <summary>A turning wheel that creates its buttons when it first opens.</summary>
public sealed class UIContextWheelInPen : TweenedWheel
{
    bool isInited;

    public void Init()
    {
        isInited = true;
        LayOut();
    }

    public override void Toggle()
    {
        if (Showing)
        {
            Hide();
            return;
        }
        if (!isInited) Init();
        Show();
    }

    protected override void Tick()
    {
        if (isInited) Turn();
    }
}
