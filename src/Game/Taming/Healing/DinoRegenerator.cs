/*
 * Counts the waiting time of the registered dinosaurs in Tick and heals one when its time reaches
 * HPRegen.TICK_TIME. Callers that know how long a dinosaur has rested use HealDinoForDuration
 * directly, where Tick ends too. OnHealTick is raised only if healing was applied.
 */
namespace PexloGames;

/// <summary>Heals the dinosaurs in their habitats a little every ten seconds.</summary>
public sealed partial class DinoRegenerator : Component
{
    readonly List<Patient> patients = [];

    public Signal<Dino> OnHealTick { get; } = new();

    public void AddDinoToRegenerate(Dino dino)
    {
        patients.RemoveAll(static patient => !patient.Dino.IsAlive); // in the first ranks nothing else does
        // A second entry would heal the dinosaur twice per interval.
        if (!patients.Exists(patient => patient.Dino == dino)) patients.Add(new(dino));
    }

    public void RemoveDinoToRegenrate(Dino dino) => patients.RemoveAll(patient => patient.Dino == dino);

    public void HealDinoForDuration(Dino? dino, float duration)
    {
        if (dino.Alive() is not { dinoBlueprint: { } record, battleEntity: { } fighter } hurt || !hurt.HealthNotFull()) return;

        // At least 1, even for a duration of 0. A total health of 500 gives 500 / 1800 * 10 = 2.8
        // in ten seconds, rounded up to 3.
        fighter.ApplyHealing(MathF.Max(1, HPRegen.PerTime(record.Stats.TotalHealth, duration)), false, false);
        OnHealTick.Raise(hurt);
    }

    protected override void Tick()
    {
        // Backwards, so that RemoveAt doesn't make the loop skip a patient.
        for (int i = patients.Count - 1; i >= 0; i--)
        {
            var patient = patients[i];
            if (!patient.Dino.IsAlive) patients.RemoveAt(i);
            else if ((patient.Waited += Time.Delta) >= HPRegen.TICK_TIME)
            {
                patient.Waited = 0;
                HealDinoForDuration(patient.Dino, HPRegen.TICK_TIME);
            }
        }
    }

    sealed class Patient(Dino dino)
    {
        public Dino Dino => dino;
        public float Waited;
    }
}
