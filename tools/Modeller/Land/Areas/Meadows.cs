/*
 * Fills a terrain's detail layers with grass and flowers and then clears the cells where nothing
 * may stand. Sow turns the plan's sowings into placement rules and lets the detail controller work
 * them out. Only then can it set counts to zero beside brooks and under buildings, for it edits
 * what GenerateDetail has left in the terrain's data.
 */
using Engine;

namespace Modeller.Land.Areas;

/// <summary>Sows an area's grass and flowers by the rules of its plan.</summary>
static class Meadows
{
    /// <summary>
    /// Full density up to a slope of 30, then less and less, and nothing from 38 on.
    /// </summary>
    static readonly Curve notOnCliffs = Curve.EaseInOut(30, 1, 38, 0);

    /// <param name="covered">Circles on which a building or a platform stands: x, radius, z.</param>
    public static void Sow(Terrain terrain, AreaPlan plan, Ground ground, IEnumerable<Vector3> covered)
    {
        var sower = terrain.Object.Add<TerrainDetailController>();
        sower.detailPlacementData = DetailPlacementData.Create([.. plan.Details.Select(sowing => Rule(sowing, plan))]);
        sower.terrain = terrain;
        sower.GenerateDetail();

        // The rules look at one corner of a cell: the rest of it may lie in a brook.
        Vector3[] floors = [.. covered];
        for (int row = 0; row < terrain.data.DetailResolution; row++)
            for (int column = 0; column < terrain.data.DetailResolution; column++)
            {
                float x = Ground.Corner.X + (column + 0.5f) * Ground.Cell, z = Ground.Corner.Z + (row + 0.5f) * Ground.Cell;
                // Measured from the middle of the cell. Brooks clear it within half a cell,
                // circles within a quarter of a cell beyond their radius, which is in floor.Y.
                if (ground.BrookMap.Distance(x, z) < Ground.Cell / 2f || floors.Any(floor => new Vector2(x - floor.X, z - floor.Z).Length() < floor.Y + Ground.Cell / 4f))
                    foreach (var plants in terrain.data.Details) plants.Counts[row, column] = 0;
            }
    }

    public static DetailPrototypeData Plant(string thing, float from, float to, AreaPlan plan) => new()
    {
        prototype = "land/" + thing, usePrototypeMesh = true,
        minWidth = from, maxWidth = to, minHeight = from, maxHeight = to,
        noiseSpread = 0.025f, bendFactor = 1, healthyColor = TerrainMaker.Colour(plan.Tints[0]), dryColor = TerrainMaker.Colour(plan.Tints[1]),
    };

    /// <summary>
    /// A sowing without patches gets no octaves and a constant curve of 1, so noise does not thin
    /// it. The soils' curves rise in a line: a soil valued 0.5 gives 0.2 where its layer has a
    /// weight of 0.4.
    /// </summary>
    static TerrainDetailData Rule(Sowing sowing, AreaPlan plan) => new()
    {
        prototypeData = Plant(sowing.Thing, sowing.From, sowing.To, plan),
        placementData = new()
        {
            maxDensity = sowing.Most,
            slopeCurve = notOnCliffs,
            noiseData = new() { wavelength = sowing.Patches?.Width ?? 1, octaves = sowing.Patches is null ? 0 : 2 },
            noiseCurve = sowing.Patches?.Curve ?? Curve.Constant(1),
            terrainLayerCurves = [.. sowing.On.Select(soil => new TerrainLayerCurve { terrainLayer = soil.Key,
                animationCurve = Curve.Linear(0, 0, 1, soil.Value) })],
        },
    };
}
