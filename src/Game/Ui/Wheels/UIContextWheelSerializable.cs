/*
 * Builds a circle of buttons from contextWheelElements and opens and closes it with sounds.
 * OnStarted makes the buttons and places them once, while InitButtonAction is a separate step that
 * gives them their actions. A wheel with dynamicallyRepopulateElements is arranged again at each
 * opening, without the buttons that cannot be used. While it is open, Tick checks the needs and
 * the player's distance from the place where he opened it. createdElementList has to stay in step
 * with contextWheelElements, because both are read by the same index.
 */
namespace PexloGames;

/// <summary>A menu wheel whose buttons are listed in content. It closes when the player walks away, or when something that it needs is missing.</summary>
public partial class UIContextWheelSerializable : UIParent
{
    const float openVolume = 0.5f, closeVolume = 1, longestWalk = 8;

    public AudioClip? contextWheelOpenSound, contextWheelCloseSound;
    public float radius = 90;

    /// <summary>In degrees. At 0 the first button is on the right.</summary>
    public float angleOffset = 90;
    public Button? closeButton;

    /// <summary>True if the list is read again whenever the wheel opens.</summary>
    public bool dynamicallyRepopulateElements;
    public List<ContextWheelElementSettings> contextWheelElements = [];

    /// <summary>Without it the wheel does not open.</summary>
    public Needs needs = Needs.Ground;

    readonly List<SceneObject> ignoreButtons = [];
    Vector3 selfOriginalScale;
    Vector3 openedFrom;

    /// <summary>An object that is hidden while the wheel is open.</summary>
    public SceneObject? ObjectToHideWhileDisplay { get => field.Alive(); set; }

    /// <summary>One button for each element, in the same order.</summary>
    public List<ContextButton> createdElementList { get; } = [];
    public List<ContextButton> activeButtons { get; } = [];

    /// <summary>
    /// The origin if there is no local rider, so a wheel opened and kept open without one measures
    /// a distance of 0.
    /// </summary>
    static Vector3 PlayerPlace => Game.LocalRider?.Object.Position ?? default;

    public override void Toggle()
    {
        // Only opening is tested against the needs, so they cannot keep a wheel open.
        if (Showing) Hide();
        else if (!needs.RefusePlayer()) Show();
    }

    public override void ShowChildren()
    {
        openedFrom = PlayerPlace;
        if (contextWheelOpenSound is not null) SoundManager.Instance?.PlayOnce(contextWheelOpenSound, openVolume);
        Debug.Log($"elements {dynamicallyRepopulateElements}");
        // A fixed wheel keeps its places from OnStarted and passes null. A dynamic one is arranged
        // here, so overrides must set isFunctional before they call this method.
        IReadOnlyList<SceneObject>? leftOut = dynamicallyRepopulateElements ? InitPosition() : null;
        // Hidden by its scale and not by ActiveSelf. HideChildren sets the scale to one, so that
        // has to be the object's normal scale.
        ObjectToHideWhileDisplay?.LocalScale = Vector3.Zero;
        UIFramework.Instance?.MoveInChildren(Object, 0, leftOut);
    }

    public override void HideChildren()
    {
        base.HideChildren();
        if (contextWheelCloseSound is not null) SoundManager.Instance?.PlayOnce(contextWheelCloseSound, closeVolume);
        ObjectToHideWhileDisplay?.LocalScale = Vector3.One;
    }

    /// <summary>Arranges the available buttons in a circle and returns the others.</summary>
    public virtual SceneObject[] InitPosition()
    {
        Debug.Log("init pos");
        activeButtons.Clear();
        ignoreButtons.Clear();
        foreach (var button in createdElementList)
        {
            // A fixed wheel takes all its buttons, whatever isFunctional and TutorialHidden say.
            if (!dynamicallyRepopulateElements) activeButtons.Add(button);
            else if (button.isFunctional && !button.TutorialHidden)
            {
                button.uITween.Alive()?.ForceInit = true;
                activeButtons.Add(button);
            }
            else
            {
                button.Object.ActiveSelf = false;
                ignoreButtons.Add(button.Object);
            }
        }

        // The count covers only active buttons, so those left out make no gaps. With four buttons,
        // radius 90 and offset 90, the places are (0, 90), (-90, 0), (0, -90) and (90, 0).
        for (int i = 0; i < activeButtons.Count; i++) Place(activeButtons[i], WheelCircle.Point(i, activeButtons.Count, radius, angleOffset));
        return [.. ignoreButtons];
    }

    public virtual void InitButtons()
    {
        foreach (var element in contextWheelElements)
        {
            // A live button set in the content is used as it is; otherwise one is made from the
            // prefab for its type. Because the result is stored in the element, a second call
            // would find the same buttons and add them to createdElementList again.
            var made = element.buttonToUse.Alive() ?? Interface.AddChild(Object,
                ContextWheelManager.Instance!.contextWheelButtonPrefabDictionary[element.contextWheelButtonType]);
            element.buttonToUse = made;
            var button = made.Get<ContextButton>()!;
            if (element.labelName != "" && button.buttonLabel.Alive() is { } label) DynamicLocalizedUILabel.On(label).SetTextFromTerm(element.labelName);
            if (element.iconSpriteName != "" && button.iconSprite.Alive() is { } icon) icon.sprite = element.iconSpriteName;
            button.placeLabelAutomatically = element.placeLabelAutomatically;
            createdElementList.Add(button);
        }
    }

    /// <summary>Gives each button the action of its element. Titles get none.</summary>
    public virtual void InitButtonAction()
    {
        for (int i = 0; i < createdElementList.Count; i++)
        {
            // Declared inside the loop, so each click runs its own element. The action is read at
            // the click, and without one nothing happens.
            var element = contextWheelElements[i];
            if (element.contextWheelButtonType != ContextWheelButtonType.Title) createdElementList[i].button.Clicks.Set(() => element.action?.Run());
        }
    }

    protected override void OnStarted()
    {
        // This must come before InitPosition, which arranges what is in createdElementList.
        InitButtons();
        base.OnStarted();
        closeButton.Alive()?.Clicks.Set(Toggle);
        selfOriginalScale = Object.LocalScale;
        InitPosition();
    }

    protected override void Tick()
    {
        // This is the straight distance from the opening place, not the length of the path. At
        // exactly 8 the wheel stays open.
        if (Showing && (needs.WhyNot() is not null || Vector3.Distance(PlayerPlace, openedFrom) > longestWalk)) Hide();
    }

    static void Place(ContextButton button, Vector2 point)
    {
        Put(button.Object, point);
        // The label gets half the button's offset, for example (0, 45) for a button at (0, 90).
        if (button.placeLabelAutomatically && button.buttonLabel.Alive() is { } label) Put(label.Object, point / 2);
    }

    static void Put(SceneObject o, Vector2 point)
    {
        if (o.Get<Widget>() is { } widget) widget.PutAt(point);
        else o.LocalPosition = new(point, 0);
    }
}
