/*
 * Keeps a list of pairs of colliders that meet and turns its changes into enter, stay and exit
 * calls on both sides. Update first refreshes the collider tree and takes over its list of changed
 * colliders. GoOn then rechecks the old meetings, LookAround searches around the changed
 * colliders, and the new meetings are announced last. The set of known keys mirrors the meetings
 * that are not over, so a pair is not entered twice.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds which objects are inside triggers and which solid ones touch. At least one of them must move, and one must listen.</summary>
sealed class Contacts
{
    const float closeEnough = 0.05f; // because characters and agents keep a small distance from obstacles

    enum Step { Enter, Stay, Exit }

    readonly record struct Meeting(Collider A, Collider B, int VisitOfA, int VisitOfB, bool IsTrigger, bool IsOver = false)
    {
        public (int, int) Key => KeyOf(A, B);
        /// <summary>
        /// Fails if a collider was disabled, even if it is enabled again by now, or if the pair
        /// switched between solid and trigger.
        /// </summary>
        public bool GoesOn => A.Visit == VisitOfA && B.Visit == VisitOfB && IsThere(A) && IsThere(B) && IsTrigger == (A.isTrigger || B.isTrigger);
    }

    static readonly PerGame<Contacts> now = new(() => new Contacts(), lasting: true);

    readonly List<Meeting> meetings = [];
    readonly HashSet<(int, int)> known = [];
    readonly HashSet<Collider> changed = [];
    readonly List<Collider> near = [];
    readonly List<Piece> pieces = [], mine = [];

    public static Contacts Now => now.Value;

    public void Update()
    {
        var tree = ColliderTree.Now;
        tree.LookForNewShapes();
        tree.Refresh();
        changed.Clear();
        // Copied, because Find in LookAround refreshes the tree, which may append to the tree's
        // own list during the loop. Such late changes wait for the next update. The set also drops
        // duplicates, such as a collider that was added and then moved.
        foreach (var collider in tree.Changed) changed.Add(collider);
        tree.Changed.Clear();

        // GoOn replaces entries in place and LookAround only appends, so with 3 old meetings and 2
        // new ones the last loop announces indexes 3 and 4.
        int old = meetings.Count;
        for (int i = 0; i < old; i++) GoOn(i);
        foreach (var collider in changed)
            if (IsThere(collider)) LookAround(collider, tree);
        for (int i = old; i < meetings.Count; i++) Tell(meetings[i], Step.Enter);
        meetings.RemoveAll(static meeting => meeting.IsOver);
    }

    void LookAround(Collider collider, ColliderTree tree)
    {
        tree.Find(collider.Bounds.Grown(closeEnough), near);
        foreach (var other in near)
        {
            // Touch comes last because it has to build shapes. If both colliders changed, the pair
            // is found from each side, and the known key stops the second one.
            if (other == collider || known.Contains(KeyOf(collider, other)) || !CanMeet(collider, other) || !Touch(collider, other)) continue;

            var meeting = new Meeting(collider, other, collider.Visit, other.Visit, collider.isTrigger || other.isTrigger);
            meetings.Add(meeting);
            known.Add(meeting.Key);
        }
    }

    void GoOn(int i)
    {
        var meeting = meetings[i];
        bool goesOn = meeting.GoesOn;
        // If neither collider changed, the earlier result still holds and Touch is skipped.
        if (goesOn && (!(changed.Contains(meeting.A) || changed.Contains(meeting.B)) || Touch(meeting.A, meeting.B)))
        {
            Tell(meeting, Step.Stay);
            return;
        }
        // The key has to go before LookAround runs, or the pair could not meet anew in the same
        // update.
        known.Remove(meeting.Key);
        // Only marked, since removing it here would shift the indexes over which Update loops.
        meetings[i] = meeting with { IsOver = true };
        if (goesOn) Tell(meeting, Step.Exit);
    }

    static bool CanMeet(Collider a, Collider b)
    {
        // Colliders with the same owner, such as two below one body, do not meet.
        if (!a.IsMobile && !b.IsMobile || a.Owner == b.Owner) return false;

        bool isTrigger = a.isTrigger || b.isTrigger;
        return Hears(a.Object, isTrigger) || Hears(b.Object, isTrigger) || Hears(BodyAbove(a), isTrigger) || Hears(BodyAbove(b), isTrigger);
    }

    static bool Hears(SceneObject? listener, bool isTrigger)
    {
        // For a null listener the comparison with a null count is false, so the loop does not run.
        for (int i = 0; i < listener?.Components.Count; i++)
            if (Hears(listener.Components[i], isTrigger)) return true;
        return false;
    }

    static bool Hears(Component component, bool isTrigger) => isTrigger ? component.Type.HearsTriggers : component.Type.HearsCollisions;

    bool Touch(Collider a, Collider b)
    {
        // The convex one comes first because it is tested as a single piece. For a dented mesh and
        // a box, that is the box; two dented meshes do not touch.
        var (one, other) = a.IsConvex ? (a, b) : (b, a);
        if (!one.IsConvex) return false;

        float margin = a.isTrigger || b.isTrigger ? 0 : closeEnough;
        var box = one.Bounds.Grown(margin);
        if (!box.Meets(other.Bounds)) return false;

        mine.Clear();
        // Both sides have to be seen from the same point, here the centre of the box. An empty
        // convex mesh adds no piece and so touches nothing.
        one.AddPieces(mine, box, box.Centre);
        return mine.Count > 0 && Physics.Touches(mine[0].Grown(margin), box, box.Centre, other, pieces);
    }

    static void Tell(Meeting meeting, Step step)
    {
        Tell(meeting.A, meeting.B, meeting.IsTrigger, step);
        Tell(meeting.B, meeting.A, meeting.IsTrigger, step);
    }

    static void Tell(Collider listener, Collider other, bool isTrigger, Step step)
    {
        var body = BodyAbove(listener); // what was touched may destroy itself, but not what it belongs to
        Tell(listener.Object, other, isTrigger, step);
        // If the body sits on the listener's own object, its components were already told.
        if (body.Alive() is { } whole && whole != listener.Object) Tell(whole, other, isTrigger, step);
    }

    static void Tell(SceneObject listener, Collider other, bool isTrigger, Step step)
    {
        var components = listener.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!Hears(component, isTrigger) || component.Stage == Stage.New || !component.IsAlive) continue;
            // A handler that throws is logged, and the remaining components still get their call.
            try
            {
                if (isTrigger) TellTrigger(component, other, step);
                else TellCollision(component, new Contact(other), step);
            }
            catch (Exception e)
            {
                Log.Failure(e, component);
            }
        }
    }

    static void TellTrigger(Component component, Collider other, Step step)
    {
        if (step == Step.Enter) component.OnTriggerEnter(other);
        else if (step == Step.Stay) component.OnTriggerStay(other);
        else component.OnTriggerExit(other);
    }

    static void TellCollision(Component component, Contact contact, Step step)
    {
        if (step == Step.Enter) component.OnCollisionEnter(contact);
        else if (step == Step.Stay) component.OnCollisionStay(contact);
        else component.OnCollisionExit(contact);
    }

    /// <summary>Asked for each contact in each frame, so it looks for the known class itself, which is faster than any query.</summary>
    static SceneObject? BodyAbove(Collider collider)
    {
        for (SceneObject? above = collider.Object; above.Alive() is { } here; above = here.Parent)
            foreach (var component in here.Components)
                if (component.Alive() is RigidBody) return here;
        return null;
    }

    static bool IsThere(Collider collider) => collider.IsActive && collider.IsAlive;

    /// <summary>
    /// The smaller Id comes first, so 7 with 3 and 3 with 7 both give (3, 7).
    /// </summary>
    static (int, int) KeyOf(Collider a, Collider b) => a.Id < b.Id ? (a.Id, b.Id) : (b.Id, a.Id);
}
