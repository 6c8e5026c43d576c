namespace Engine;

/// <summary>How octaves add up: to hills, to puffy clouds or to ridges. Modulate adds nothing.</summary>
public enum FractalType { FBM, Billow, RigidMulti, Modulate }

/// <summary>How a value passes from one point of the lattice to the next: straight, rounded, or rounded in its slope too.</summary>
public enum NoiseQuality { Low, Medium, High }

/// <summary>What cellular noise tells. The first three are about the nearest point, the others compare it with the next one.</summary>
public enum VoronoiType { CellValue, NoiseLookup, Distance, Distance2, Distance2Add, Distance2Sub, Distance2Mul, Distance2Div }

/// <summary>Euclidean is the square of the distance; Natural is that and Manhattan together.</summary>
public enum VoronoiDistance { Euclidean, Manhattan, Natural }

public enum NoiseType { Perlin, Cellular, Cellular2x2, Simplex }
