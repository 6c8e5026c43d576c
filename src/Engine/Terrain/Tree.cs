using System.Numerics;

namespace Engine;

/// <summary>A type of tree, bush or rock. Without a trunk it is no obstacle.</summary>
/// <param name="Model">Its path below content/made.</param>
public sealed record TreePrototype(string Model, float TrunkRadius = 0, float TrunkHeight = 0, float BendFactor = 0);

/// <summary>A single tree.</summary>
/// <param name="Prototype">Its kind, by number.</param>
/// <param name="Position">In units from the terrain's lowest corner.</param>
/// <param name="Heading">Degrees to the right.</param>
/// <param name="Width">1 is the model's own.</param>
/// <param name="Tint">Multiplies the model's colours.</param>
public readonly record struct TreeInstance(int Prototype, Vector3 Position, float Heading, float Width, float Height, Colour Tint);
