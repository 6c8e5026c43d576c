namespace Rooms;

/// <summary>
/// Works out the service's time from answers that were under way for an unknown while. The quickest of the last answers knows best.
/// </summary>
sealed class ServiceClock
{
    const int AnswersKept = 10;

    readonly Queue<(double Trip, double Ahead)> answers = new();
    double ahead;
    double nextQuestion;

    public double Now { get; private set; }

    public void Advance(double ownTime) => Now = Math.Max(Now, ownTime + ahead);

    /// <summary>A new connection, or none: the time may jump.</summary>
    public void Restart(double ownTime, double? serviceTime = null)
    {
        answers.Clear();
        ahead = (serviceTime ?? ownTime) - ownTime;
        Now = ownTime + ahead;
        nextQuestion = ownTime;
    }

    /// <summary>Asks a few times in quick succession, then now and then.</summary>
    public bool IsQuestionDue(double ownTime)
    {
        if (ownTime < nextQuestion) return false;

        nextQuestion = ownTime + (answers.Count < AnswersKept / 2 ? 0.2 : 5);
        return true;
    }

    /// <param name="roundTrip">What the line itself takes there and back. An answer may have lain longer until a frame took it.</param>
    public void Answer(double askedAt, double answeredAt, double serviceTime, double roundTrip)
    {
        double trip = answeredAt - askedAt;
        if (trip < 0) return;

        if (answers.Count == AnswersKept) answers.Dequeue();
        answers.Enqueue((trip, serviceTime - askedAt - Math.Min(roundTrip, trip) / 2));
        ahead = answers.MinBy(answer => answer.Trip).Ahead;
    }
}
