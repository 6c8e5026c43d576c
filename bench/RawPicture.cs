using System.Numerics;
using Engine.Desktop;
using Raylib_cs;

/// <summary>What a camera saw at one moment, drawn again and again with nothing but the calls that the card needs.</summary>
sealed class RawPicture
{
    readonly record struct Item(ShaderProgram Program, MeshOnCard Mesh, MeshPart? Part, Matrix4x4 ToWorld, Vector4[] Bones);

    readonly Brush brush;
    readonly LandPainter land;
    readonly SkyPainter sky;
    readonly CameraView view;
    readonly Item[] items;

    public RawPicture(CameraView view)
    {
        this.view = view;
        var card = new CardStore();
        brush = new Brush(card, new ShaderStore());
        land = new LandPainter(brush);
        sky = new SkyPainter(brush, new ScreenTriangle());
        brush.Begin(view);
        items = [.. view.Solid.ToArray().Select(model =>
        {
            Vector4[] bones = model.Renderer is SkinnedRenderer skinned ? [.. skinned.Bones.SelectMany(Rows)] : [];
            var program = brush.Use("model.vert", "model.frag", (bones.Length > 0 ? Ability.Skinned : 0) | (Quality.Level == 0 ? Ability.Plain : 0));
            program.Set("_Color", Vector4.One);
            program.Set("sunHere", 1);
            return new Item(program, card[model.Mesh], model.Part < 0 ? null : model.Mesh.Parts[model.Part], model.Renderer.Object.ToWorld, bones);
        })];
    }

    public void Draw()
    {
        Raylib.BeginDrawing();
        Rlgl.DrawRenderBatchActive();
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.SetCullFace(0);
        Rlgl.EnableBackfaceCulling();
        foreach (var (program, mesh, part, toWorld, bones) in items)
        {
            program.Use();
            program.Set("toWorld", toWorld);
            if (bones.Length > 0) program.Set("bones", bones);
            mesh.Draw(part);
        }
        foreach (var seen in view.Land)
        {
            land.DrawPlants(seen);
            land.DrawGround(seen);
        }
        Rlgl.DisableBackfaceCulling();
        sky.Draw(0.4f);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Raylib.EndDrawing();
    }

    static Vector4[] Rows(Matrix4x4 m) => [new(m.M11, m.M21, m.M31, m.M41), new(m.M12, m.M22, m.M32, m.M42), new(m.M13, m.M23, m.M33, m.M43)];
}
