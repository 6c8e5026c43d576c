namespace Rooms;

/// <summary>Calculates the time of the service from its answers. The one with the shortest round trip is the most precise.</summary>
sealed class ServiceClock
{
    const int answersKept = 10;

    /// <summary>Seconds.</summary>
    const double inaccuracy = 1;

    readonly Queue<(double Trip, double Ahead)> answers = new();
    double ahead;
    double nextQuestion;

    public double Now { get; private set; }

    public void Advance(double ownTime) => Now = Math.Max(Now, ownTime + ahead);

    /// <summary>Resets the clock for a new connection. The time may jump.</summary>
    public void Restart(double ownTime, double? serviceTime = null)
    {
        answers.Clear();
        ahead = (serviceTime ?? ownTime) - ownTime;
        Now = ownTime + ahead;
        nextQuestion = ownTime;
    }

    /// <summary>The first questions follow quickly, later ones at longer intervals.</summary>
    public bool IsQuestionDue(double ownTime)
    {
        if (ownTime < nextQuestion) return false;

        nextQuestion = ownTime + (answers.Count < answersKept / 2 ? 0.2 : 5);
        return true;
    }

    /// <param name="roundTrip">What the line itself takes there and back. An answer may have lain longer until a frame took it.</param>
    public void Answer(double askedAt, double answeredAt, double serviceTime, double roundTrip)
    {
        double trip = answeredAt - askedAt;
        if (trip < 0) return;

        // A machine that sleeps stops its clock. Then the answer comes from the future or, if it was the service's, from before its question.
        if (serviceTime > answeredAt + ahead + inaccuracy || serviceTime < askedAt + ahead - inaccuracy) answers.Clear();
        if (answers.Count == answersKept) answers.Dequeue();
        answers.Enqueue((trip, serviceTime - askedAt - Math.Min(roundTrip, trip) / 2));
        ahead = answers.MinBy(answer => answer.Trip).Ahead;
    }
}
