namespace Engine;

/// <summary>How octaves are combined: to hills, to clouds or to ridges. Modulate adds nothing.</summary>
public enum FractalType { FBM, Billow, RigidMulti, Modulate }

/// <summary>The interpolation between the points of the grid: linear, cubic or quintic.</summary>
public enum NoiseQuality { Low, Medium, High }

/// <summary>The result of cellular noise. The first three describe the nearest point, the others compare it with the next one.</summary>
public enum VoronoiType { CellValue, NoiseLookup, Distance, Distance2, Distance2Add, Distance2Sub, Distance2Mul, Distance2Div }

/// <summary>Euclidean is the squared distance. Natural is the sum of it and Manhattan.</summary>
public enum VoronoiDistance { Euclidean, Manhattan, Natural }

[SceneKit]
public enum NoiseType { Perlin, Cellular, Cellular2x2, Simplex }
