/*
 * Draws one row of eight frames for each wanted clip, or for all clips if none are named. Each row
 * poses the model at even steps of time, finds one view that serves all its frames, and puts them
 * into its own strip of the sheet, so rows can run in parallel.
 */
using Modeller;

/// <summary>Draws a strip of frames for every clip. The lines on the ground move with the creature.</summary>
static class ClipSheet
{
    const int frames = 8, width = 240, height = 150;

    public static Picture Draw(string file, string[] wanted)
    {
        var model = new ModelReader(file);
        string[] clips = [.. model.Clips.Where(name => wanted.Length == 0 || wanted.Any(part => name.Contains(part)))];
        string[] meshes = model.Meshes.Contains("Body") ? ModelSheet.People(model) : ["Evolution2"];
        var sheet = new Picture(width * frames, height * clips.Length);
        sheet.Fill(ModelSheet.Paper);
        Parallel.For(0, clips.Length, row =>
        {
            var extras = model.Extras(clips[row])!;
            float seconds = (float)extras["seconds"]!, metres = (float)extras["metres"]!;
            // A loop ends where it began, so its last frame stops one step short: 2 seconds give 0
            // to 1.75, but 0 to 2 without a loop.
            float last = (bool)extras["loop"]! ? frames : frames - 1;
            var poses = Enumerable.Range(0, frames).Select(frame => model.Pose(meshes, clips[row], seconds * frame / last)).ToList();
            var view = Viewpoint.Around([.. poses.SelectMany(pose => pose.Where((_, i) => i % 7 == 0).Select(corner => corner.Position))], 72, 9,
                width / (float)height);
            for (int frame = 0; frame < frames; frame++)
            {
                // The ground lines lie half the clip's distance apart, so they match again when a
                // loop restarts.
                var studio = new Studio(poses[frame])
                {
                    Ground = ModelSheet.Paper, Travelled = metres * frame / last,
                    LineDistance = metres > 0 ? metres / 2 : 1
                };
                sheet.Put(studio.Take(view, width, height), frame * width, row * height);
            }
        });
        return sheet;
    }
}
