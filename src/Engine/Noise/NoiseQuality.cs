namespace Engine;

/// <summary>The interpolation between the points of the grid: linear, cubic or quintic.</summary>
public enum NoiseQuality { Low, Medium, High }
