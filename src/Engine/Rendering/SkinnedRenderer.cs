using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh that follows a skeleton.</summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? mesh;

    Animator? animator;
    Pose? shown;
    int shownVersion;
    Matrix4x4[] bones = [];

    /// <summary>The box that no pose leaves, in the object's space. Without it, the mesh at rest with some room around.</summary>
    [FromCode] public Bounds? reach;

    /// <summary>One per bone, from the mesh at rest to where the animator above has it now. Without an animator there are none.</summary>
    public Matrix4x4[] Bones
    {
        get
        {
            if (mesh?.Skin is not { } skin || Pose is not { } pose) return [];
            if (pose == shown && pose.Version == shownVersion && bones.Length == skin.Joints.Length) return bones;

            if (bones.Length != skin.Joints.Length) bones = new Matrix4x4[skin.Joints.Length];
            pose.WriteSkin(skin, bones);
            (shown, shownVersion) = (pose, pose.Version);
            return bones;
        }
    }

    Pose? Pose => (animator = animator.Alive() ?? Object.GetAbove<Animator>())?.Pose;

    /// <summary>Where a corner of the mesh is now in the world, and which way it looks.</summary>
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

            // Clips may lead a body far away from its object's place.
            var rest = mesh.Bounds;
            var led = Pose is { } pose ? pose[0].Position - pose.Model.Rest.Moves[0] : Vector3.Zero;
            return Bounds.Around(rest.Centre + led, rest.Size * 1.3f).Through(Object.ToWorld);
        }
    }
}
