using System.Globalization;

namespace PexloGames;

/// <summary>
/// Shows how a bought egg hatches: a machine puts it into the nest, the shell cracks and bursts, and the dinosaur looks at the player.
/// It only shows: the dinosaur already lives in the base when it begins, so the player may skip it or leave at any moment.
/// </summary>
public sealed partial class EggHatchSequence : EggShow
{
    const float cameraSpeed = 0.75f, shellGlow = 40, buttonsInSeconds = 1, buttonsOutSeconds = 0.0025f;

    /// <summary>The number of frames after which the sequence begins without the machine, which is loaded separately.</summary>
    const int framesForHatchery = 30;

    /// <summary>White would turn the dark cave grey while it fades.</summary>
    static readonly Colour burstLight = new(1, 0.84f, 0.5f);

    // The scenery

    public SceneObject cameraFirstPos = null!, cameraStart = null!, cameraEnd = null!;
    public VirtualCamera hatchCamera = null!;
    public DelayedObjectSpawner hatcherySpawner = null!;

    /// <summary>The parent of the camera, which it turns around the nest.</summary>
    public SceneObject cameraRotatorDolly = null!;
    public SceneObject EggBase = null!, cave = null!;
    public ParticleSystem eggInnerGlow = null!;

    /// <summary>The parent of one audio source for each sound. The source has the sound's name.</summary>
    public SceneObject SoundsContainer = null!;

    // The interface

    public Sprite blackBG = null!;
    public Label dinoNameLabel = null!, buyAgainCostLabel = null!, rollAgainLabel = null!;
    public Button finishButton = null!, showDinoInHabitatButton = null!, buyAgainButton = null!, skipButton = null!;
    public UIParent currencyShelf = null!;
    public UITween buyAgainParent = null!;
    public DinoDetailedInfoWidget dinoDescriptionUI = null!;

    ImageFader imageFader = null!;
    CameraZoomer zoomer = null!;
    CameraRotator rotator = null!;
    EggCracker eggCracker = null!;
    EggMover eggMover = null!;
    LightShaftModifier lightShaftsMod = null!;
    BloomModifier bloom = null!;
    DinoHandler dinoManager = null!;
    ParticleFireIncrease particleFireIncrease = null!;
    MaterialFader? materialFader;
    HatcheryAnimationSequence? hatcheryAnimationSequence;
    SceneObject? animationEggBone;
    Routine? runningCoroutine;
    CharacterData hatching = null!;
    int hatchingEvolution;
    float? usualFieldOfView;

    public override SceneObject Watcher => hatchCamera.Object;

    /// <summary>True while the scenery is set for an egg that the player has bought.</summary>
    public bool isInitialized { get; private set; }

    /// <summary>True when the dinosaur is out and the player can continue.</summary>
    public bool HasHatched { get; private set; }

    public void Initialize(Dino dino, Egg egg, int evolutionLevel)
    {
        if (isInitialized) Finish();
        TimeScaleUtility.RunFor(this);
        Object.ActiveSelf = blackBG.Object.Parent!.ActiveSelf = true; // the view itself appears only with the next frame
        isInitialized = true;
        (hatching, hatchingEvolution) = (dino.characterData, evolutionLevel);
        if (dino.Object.Get<BattleEntity>() is { } fighter) dinoDescriptionUI.Setup(fighter);
        buyAgainCostLabel.text = Terms.Number(egg.gemCost);
        materialFader.Alive()?.ResetOpacity();
        bloom.ReInit();
        eggCracker.Take(egg);
        imageFader.Cover(Colour.Black);
    }

    public void Hatch(CharacterData dino, int evolutionLevel)
    {
        StopShow();
        hatching = dino;
        hatchingEvolution = evolutionLevel;
        runningCoroutine = Start(PerformHatch());
    }

    /// <summary>Jumps to the moment when the dinosaur is out.</summary>
    [ByName]
    public void Skip()
    {
        if (!isInitialized || HasHatched) return;

        StopShow();
        rotator.Rest();
        eggMover.ResetEggPosition();
        hatchCamera.Object.Position = cameraEnd.Position;
        hatchCamera.Object.Rotation = cameraEnd.Rotation;
        (blackBG.Object.ActiveSelf, EggBase.ActiveSelf) = (false, true);
        lightShaftsMod.Clear();
        particleFireIncrease.Begin();
        materialFader.Alive()?.Blacken();
        dinoManager.SpawnGrown(hatching, hatchingEvolution);
        runningCoroutine = Start(Reveal());
    }

    /// <summary>Resets the scenery for the next egg.</summary>
    public void Finish()
    {
        TimeScaleUtility.PauseAgain(after: this);
        StopShow();
        rotator.Rest();
        hatchCamera.Object.Position = cameraStart.Position;
        hatchCamera.Object.LocalRotation = cameraStart.LocalRotation;
        dinoManager.ClearDino();
        bloom.Disable();
        eggMover.ResetEggPosition();
        eggCracker.ResetBonePositions();
        FlashFinish.Object.ActiveSelf = false;
        ShowEnd(false);
        buyAgainParent.TweenBack(buttonsOutSeconds);
        currencyShelf.Hide();
        skipButton.Object.ActiveSelf = blackBG.Object.ActiveSelf = isInitialized = false;
    }

    /// <summary>Returns to the shop's page of eggs.</summary>
    [ByName] public void ChangeToShopView() => Objects.First<ShopUI>()?.ShowPage(ShopPageType.Eggs, clearPreviousPopup: false, null, 1);

    protected override void OnCreated()
    {
        rotator = Object.Add<CameraRotator>();
        zoomer = Object.Add<CameraZoomer>();
        eggCracker = Object.Add<EggCracker>();
        lightShaftsMod = Object.Add<LightShaftModifier>();
        bloom = Object.Add<BloomModifier>();
        dinoManager = Object.Add<DinoHandler>();
        imageFader = Object.Add<ImageFader>();
        eggMover = Object.Add<EggMover>();
        particleFireIncrease = Object.Add<ParticleFireIncrease>();
        Hear(MainSceneUIManager.Instance?.OnViewChanged, OnViewChangeListener);
        finishButton.Clicks.Add(ChangeToShopView);
        skipButton.Clicks.Add(Skip);
        EggBase.ActiveSelf = false;
        ShowEnd(false);
        InitHatcheryIfReady();
    }

    /// <summary>Enabled again after a window covered the sequence, whose routines ended then: it goes on with the dinosaur.</summary>
    protected override void OnEnabled()
    {
        if (!HasHatched)
        {
            Skip();
            return;
        }
        bloom.Disable();
        if (!finishButton.Object.ActiveSelf) ShowWhoItIs();
    }

    protected override void Tick()
    {
        InitHatcheryIfReady();
        if (isInitialized) FitNarrowWindow();
    }

    /// <summary>The dinosaur stands beside what is told about it. A narrow window shows more above and below, so that its head stays in the picture.</summary>
    void FitNarrowWindow()
    {
        const float leastAspect = 4 / 3f, halfDegree = MathF.PI / 360;

        usualFieldOfView ??= hatchCamera.lens.fieldOfView;
        float narrowed = MathF.Max(1, leastAspect / (Camera.Main.Alive()?.Aspect ?? leastAspect));
        hatchCamera.lens.fieldOfView = MathF.Atan(MathF.Tan(usualFieldOfView.Value * halfDegree) * narrowed) / halfDegree;
    }

    void InitHatcheryIfReady()
    {
        if (hatcheryAnimationSequence.Alive() is not null || hatcherySpawner.spawnedObject is not { } hatchery) return;

        hatcheryAnimationSequence = hatchery.GetBelow<HatcheryAnimationSequence>(alsoInactive: true)!;
        hatcheryAnimationSequence.StopAnimations();
        foreach (var collider in hatchery.GetAllBelow<Collider>(alsoInactive: true)) collider.Enabled = false;
        animationEggBone = hatcheryAnimationSequence.hatchSequenceEggBone;
        animationEggBone.DestroyAllChildren();
        materialFader = Object.Add<MaterialFader>();
    }

    void OnViewChangeListener(ViewNames? previousView, ViewNames? newView)
    {
        if (previousView == ViewNames.HatchEggView) Finish();
    }

    IEnumerator<Wait> PerformHatch()
    {
        for (int frames = 0; hatcheryAnimationSequence.Alive() is null && frames < framesForHatchery; frames++) yield return Wait.NextFrame;

        foreach (var wait in BringEgg().Concat(CrackInNest()).Concat(RiseAndBurst())) yield return wait;
        runningCoroutine = Start(Reveal());
    }

    /// <summary>The machine puts the egg into the nest.</summary>
    IEnumerable<Wait> BringEgg()
    {
        bloom.ReInit();
        eggCracker.Glow(0);
        particleFire.Object.ActiveSelf = eggInnerGlow.Object.ActiveSelf = EggBase.ActiveSelf = false;
        Egg.ActiveSelf = skipButton.Object.ActiveSelf = true;
        if (animationEggBone.Alive() is { } arm) Carry(arm);
        PlaySound("Crane");
        zoomer.Warp(cameraFirstPos);
        zoomer.ZoomFromTo(cameraFirstPos, cameraStart, cameraSpeed);
        imageFader.FadeOut();
        hatcheryAnimationSequence.Alive()?.PerformEggHatch();
        yield return Wait.Seconds(1);

        particleFire.Object.ActiveSelf = true;
        yield return Wait.Seconds(1);

        eggCracker.Glow(shellGlow);
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>The shell cracks while the surroundings grow dark.</summary>
    IEnumerable<Wait> CrackInNest()
    {
        EggBase.ActiveSelf = true;
        materialFader.Alive()?.FadeMaterial();
        eggMover.Settle();
        zoomer.ZoomFromTo(cameraStart, cameraEnd, cameraSpeed);
        particleFireIncrease.Begin();
        yield return Wait.NextFrame;

        eggMover.ProcessSpin();
        lightShaftsMod.Show();
        eggCracker.ProcessAll();
        particleFireIncrease.Burst();
        yield return Wait.Seconds(0.2f);

        eggInnerGlow.Object.ActiveSelf = true;
        PlaySound("Cracking");
        eggMover.Shake();
        eggCracker.CrackFirst();
        yield return Wait.Seconds(1);
    }

    /// <summary>The egg rises and shines, and the shell bursts.</summary>
    IEnumerable<Wait> RiseAndBurst()
    {
        eggMover.Shake();
        eggMover.Rise();
        eggCracker.CrackSecond();
        PlaySound("EggBurst");
        bloom.Lerp(2);
        yield return Wait.Seconds(0.5f);

        PlaySound("Wind");
        PlaySound("Wind2");
        lightShaftsMod.Hide();
        yield return Wait.Seconds(1);

        imageFader.Cover(burstLight);
        imageFader.FadeOut();
        eggInnerGlow.Object.ActiveSelf = false;
        rotator.SwingIn();
        eggMover.StopAll();
        eggMover.ResetEggPosition();
        eggCracker.Burst();
        dinoManager.Spawn(hatching, hatchingEvolution);
        PlaySound("DinoGrowing");
        yield return Wait.Seconds(2.5f);

        bloom.Lerp(-1);
    }

    IEnumerator<Wait> Reveal()
    {
        HasHatched = true;
        skipButton.Object.ActiveSelf = Egg.ActiveSelf = false;
        materialFader.Alive()?.BrightenCave();
        dinoManager.Roar();
        yield return Wait.Seconds(0.25f);

        bloom.ProcessFlash();
        PlaySound("EndFlash");
        FlashFinish.shape.skinnedMesh = dinoManager.Skin;
        FlashFinish.Object.ActiveSelf = true;
        ShowWhoItIs();
        yield return Wait.Seconds(3);

        bloom.Disable();
    }

    void ShowWhoItIs()
    {
        dinoNameLabel.text = string.Create(CultureInfo.InvariantCulture, $"{hatching.species} - EVO {hatchingEvolution}");
        currencyShelf.Show();
        ShowEnd(true);
        buyAgainParent.TweenForward(buttonsInSeconds);
    }

    /// <summary>Stops the sequence and all effects that it has started.</summary>
    void StopShow()
    {
        Stop(runningCoroutine);
        runningCoroutine = null;
        HasHatched = false;
        foreach (var effect in Object.GetAll<EggCrackEffect>()) effect.StopAll();
        foreach (var sound in SoundsContainer.GetAllBelow<AudioSource>()) sound.Stop();
        particleFireIncrease.End();
    }

    void ShowEnd(bool on)
    {
        foreach (var part in (ReadOnlySpan<Component>)[dinoNameLabel, dinoDescriptionUI, buyAgainParent, buyAgainButton, rollAgainLabel, finishButton])
            part.Object.ActiveSelf = on;
        showDinoInHabitatButton.Object.ActiveSelf = on && Game.IsPlayerAtHome;
    }

    void Carry(SceneObject by)
    {
        Egg.SetParent(by);
        (Egg.LocalPosition, Egg.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    void PlaySound(string name) => SoundsContainer.Find(name)?.Get<AudioSource>()?.Play();
}
