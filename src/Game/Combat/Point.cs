namespace PexloGames;

/// <summary>Places on a character's body that effects, cameras and markers hold on to.</summary>
public enum Point
{
    Head, Mouth, LeftShoulder, RightShoulder, Center, LeftHand, RightHand, LeftFlank, RightFlank,
    TailBase, TailTip, Saddle, LeftFoot, RightFoot, ItemRHand, ItemLHand,
}
