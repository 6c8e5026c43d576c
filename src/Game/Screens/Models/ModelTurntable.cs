namespace PexloGames;

/// <summary>Shows a model in the interface, which the player can spin by dragging.</summary>
public sealed class ModelTurntable : Component, IPointerListener
{
    public float forceMultiplier = 1;

    /// <summary>Radians per second.</summary>
    public float maxRotationSpeed = 25;

    Spinner spinner = null!;
    SceneObject? viewModel;
    Vector3 originPosition;
    Quaternion originRotation;
    bool isCreated, goesWhenHidden;
    float shown = 1;

    /// <summary>The animator of the model.</summary>
    public Animator? Animator { get; private set; }

    /// <summary>Shows a model and destroys the previous one.</summary>
    public void SetAsModel(SceneObject model, float scale)
    {
        Clear();
        viewModel = model;
        model.SetParent(Object, keepWorldPlace: false);
        (model.LocalPosition, model.LocalRotation, model.LocalScale) = (Vector3.Zero, Quaternion.Identity, new(scale));
        model.SetLayer(Object.Layer, effectChildren: true);
        Animator = model.GetBelow<Animator>();
        shown = 1;
    }

    public void Clear()
    {
        Objects.Destroy(viewModel);
        viewModel = null;
        goesWhenHidden = false;
    }

    /// <summary>The model stays as long as anything can be seen of the card that shows it.</summary>
    public void ClearWhenHidden() => goesWhenHidden = true;

    /// <summary>Resets position and rotation, and stops the spin.</summary>
    public void ResetTurntable()
    {
        if (!isCreated) OnCreated();
        Object.LocalPosition = originPosition;
        ResetRotation();
    }

    public void ResetRotation()
    {
        Object.LocalRotation = originRotation;
        spinner.AngularVelocity = Vector3.Zero;
    }

    protected override void OnCreated()
    {
        if (isCreated) return;

        isCreated = true;
        spinner = Object.Get<Spinner>() ?? Object.Add<Spinner>();
        (originPosition, originRotation) = (Object.LocalPosition, Object.LocalRotation);
    }

    /// <summary>Fades the model with the card that it stands on.</summary>
    protected override void LateTick()
    {
        if (viewModel.Alive() is not { } model || ClippedModel.OpacityAround(model) is var now && now == shown) return;

        shown = now;
        Dither.Set(model, 1 - now);
    }

    protected override void OnDisabled()
    {
        if (goesWhenHidden) Clear();
    }

    protected override void OnStarted()
    {
        spinner.maxSpeed = maxRotationSpeed;
        originRotation = Object.LocalRotation;
    }

    bool IPointerListener.TakesDrags => true;

    void IPointerListener.OnDrag(Vector2 delta) => spinner.Push(Object.Up * forceMultiplier * -delta.X);
}
