namespace Engine;

/// <summary>How octaves are combined: to hills, to clouds or to ridges. Modulate adds nothing.</summary>
public enum FractalType { FBM, Billow, RigidMulti, Modulate }
