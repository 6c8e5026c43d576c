namespace Engine;

/// <summary>The result of cellular noise. The first three describe the nearest point, the others compare it with the next one.</summary>
public enum VoronoiType { CellValue, NoiseLookup, Distance, Distance2, Distance2Add, Distance2Sub, Distance2Mul, Distance2Div }
