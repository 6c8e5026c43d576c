using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh that follows a skeleton.</summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? mesh;

    Animator? animator;
    Pose? shown;
    (int Version, float Share) shownAt;
    Matrix4x4[] bones = [];

    /// <summary>A box around all poses, relative to the object. Without it, the mesh at rest is used with some margin.</summary>
    [FromCode] public Bounds? reach;

    /// <summary>The matrices from the rest pose to the current pose. Empty without an animator above.</summary>
    public Matrix4x4[] Bones
    {
        get
        {
            if (mesh?.Skin is not { } skin || Pose is not { } pose) return [];
            var now = (pose.Version, Inbetweens.Share);
            if (pose == shown && now == shownAt && bones.Length == skin.Joints.Length) return bones;

            if (bones.Length != skin.Joints.Length) bones = new Matrix4x4[skin.Joints.Length];
            pose.WriteSkin(skin, bones);
            shown = pose;
            shownAt = now;
            return bones;
        }
    }

    Pose? Pose => (animator = animator.Alive() ?? Object.GetAbove<Animator>())?.Pose;

    /// <summary>The current position and normal of a vertex in the world.</summary>
    internal (Vector3 Place, Vector3 Normal) SurfaceAt(int corner)
    {
        var (place, normal) = (mesh!.Positions[corner], mesh.Normals[corner]);
        if (Bones is { Length: > 0 } now && corner < mesh.Weights.Length)
        {
            var pull = mesh.Weights[corner];
            var moved = now[pull.Bone0] * pull.Shares.X + now[pull.Bone1] * pull.Shares.Y + now[pull.Bone2] * pull.Shares.Z + now[pull.Bone3] * pull.Shares.W;
            (place, normal) = (Vector3.Transform(place, moved), Vector3.TransformNormal(normal, moved));
        }
        return (Object.PointToWorld(place), Vector3.TransformNormal(normal, Object.ToWorld).Normalised());
    }

    internal override Mesh? ShownMesh => mesh;

    public override Bounds Bounds
    {
        get
        {
            if (reach is { } known) return known.Through(Object.ToWorld);
            if (mesh is null) return new Bounds(Object.Position, Object.Position);

            // Clips can move a body far away from its object.
            var rest = mesh.Bounds;
            var led = Pose is { } pose ? pose.Shown(0).Position - pose.Model.Rest.Moves[0] : Vector3.Zero;
            return Bounds.Around(rest.Centre + led, rest.Size * 1.3f).Through(Object.ToWorld);
        }
    }
}
