/*
 * Moves petMe one step per call of updateMobMe. During an attack the pet's own position is copied
 * to posPet; otherwise hoverPet or trailPet chooses a place and movePet covers part of the way.
 * Hovering keeps its goal, rate and rest count between calls, while trailing works out its place
 * anew.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The pet follows its owner: some hover around, the others stay behind.
public partial class Char
{
    /// <summary>Distances from the owner, and how near to its place a pet counts as there.</summary>
    const int PET_ABOVE = 40, PET_ABOVE_RIDER = 70, PET_BEHIND = 20, HOVER_BEHIND = 40, HOVER_HEIGHTS = 30, PET_ARRIVED = 5;

    /// <summary>Speeds: the part of the remaining way that a pet covers in a second.</summary>
    const sbyte DRIFT_RATE = 2, CATCH_UP_RATE = 3, TRAIL_RATE = 5;

    const int LONGEST_PET_REST = 50;

    /// <summary>
    /// Smaller y is higher: with the owner at y 200 the pet keeps to 160, or 130 above a rider.
    /// </summary>
    float petHeight => y - (isThuCuoi ? PET_ABOVE_RIDER : PET_ABOVE);

    bool isPetHovering =>
        petMe.templateId is (70 or 122 or (>= 211 and <= 217)) || petMe.getTemplate()?.type is (MonsterGame.T_FLY or MonsterGame.T_FLY_DAU);

    public void updateMobMe()
    {
        bool isFollowing = petMe.status != MonsterGame.S_ATTACK;
        if (!isFollowing) posPet = new(petMe.x, petMe.y);
        else if (isPetHovering) hoverPet();
        else trailPet();
        petMe.update();
    }

    void trailPet()
    {
        Vector2 home = new(x - PET_BEHIND * dir, petHeight);
        petMe.dir = dir;
        (petMe.xFirst, petMe.yFirst) = ((int)home.X, (int)home.Y);
        movePet(new(petMe.x, petMe.y), home, TRAIL_RATE);
    }

    void hoverPet()
    {
        // A zero goal counts as unset, so the first flight starts from where the pet is now.
        if (posToPet == Vector2.Zero) (posToPet, posPet) = (new(x, petHeight), new(petMe.x, petMe.y));
        if (statusM != S_STAND || AutomaticPopupQor.isAuto) sendPet(new(x - HOVER_BEHIND * dir, petHeight), CATCH_UP_RATE);
        if (Vector2.Distance(posPet, posToPet) <= PET_ARRIVED) restPet();
        movePet(posPet, posToPet, timeMovePet);
    }

    void restPet()
    {
        // The count falls only in calls that find the pet near its place: a drawn 20 is 19 after
        // this call, then stands still until the pet arrives.
        if (timeDelayPet == 0)
        {
            sendPet(new(x - HOVER_BEHIND + Util.rnd(2 * HOVER_BEHIND), petHeight - Util.rnd(HOVER_HEIGHTS)), DRIFT_RATE);
            timeDelayPet = Util.rnd(LONGEST_PET_REST);
        }
        if (timeDelayPet > 0) timeDelayPet--;
    }

    void sendPet(Vector2 place, sbyte rate)
    {
        (posToPet, timeMovePet) = (place, rate);
        petMe.dir = (sbyte)(place.X < posPet.X ? -1 : 1);
        (petMe.xFirst, petMe.yFirst) = ((int)place.X, (int)place.Y);
    }

    void movePet(Vector2 from, Vector2 to, int rate)
    {
        // The clamp prevents overshooting in a slow frame: 0.5 seconds at rate 3 gives 1.5, cut to
        // 1, which is the goal itself.
        posPet = Vector2.Lerp(from, to, Math.Clamp(Clock.Delta * rate, 0, 1));
        (petMe.x, petMe.y) = ((int)posPet.X, (int)posPet.Y);
    }
}
