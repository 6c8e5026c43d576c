namespace PexloGames;

/// <summary>Places on a character's body for effects, cameras and markers.</summary>
public enum Point
{
    Head, Mouth, LeftShoulder, RightShoulder, Center, LeftHand, RightHand, LeftFlank, RightFlank,
    TailBase, TailTip, Saddle, LeftFoot, RightFoot, ItemRHand, ItemLHand,
}
