namespace Engine;

/// <summary>Stays between its child cameras, at the weighted mean of their positions.</summary>
public sealed class MixingCamera : VirtualCamera, IParentCamera
{
    /// <summary>One weight for each child camera, in order.</summary>
    public float[] weights = [1, 0, 0];

    CameraPose pose;

    internal override CameraPose Pose => pose;

    internal override void Place(float delta, bool isNew)
    {
        float sum = 0;
        int slot = 0;
        pose = base.Pose;
        for (int i = 0; i < Object.Children.Count; i++)
        {
            if (Object.Children[i].Get<VirtualCamera>() is not { } camera) continue;
            float weight = slot < weights.Length ? weights[slot] : 0;
            slot++;
            if (weight <= 0.001f || !camera.IsActive) continue;

            sum += weight;
            pose = pose.Toward(camera.Update(delta), weight / sum);
        }
        if (sum > 0) (Object.Position, Object.Rotation) = (pose.Position, pose.Rotation);
    }
}
