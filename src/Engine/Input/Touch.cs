using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>A finger on the screen, or the pressed mouse, in this frame. Points are pixels from the lower left corner.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Moved, TouchPhase Phase);
