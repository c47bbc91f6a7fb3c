/*
 * Keeps the timed states of a person and tells the clients when one begins or ends. AddEffect
 * stores the end time in effects, sends the state to the person's own client and to the room, and
 * schedules EndEffect, which removes the entry and sends the values that go with the end.
 */
namespace Kessar.Server;

partial class Person
{
    protected const int Fed = 0;
    const int Frozen = 2, Stunned = 3, Poisoned = 4, Hidden = 11, Bat = 12, Medicine = 13, Waiting = 14, HealthReturns = 17;
    const int MoreHealth = 23, Awakened = 48, Hypnotised = 54;

    readonly Dictionary<int, double> effects = [];

    /// A state that everybody here sees, for a time in milliseconds.
    public void AddEffect(int effect, int length, int value)
    {
        double end = Game.Thread.Now + length / 1000.0;
        // A renewed state is ended first, so clients get the removal before the new start.
        if (effects.ContainsKey(effect)) EndEffect(effect);
        effects[effect] = end;
        TellOwnAndOthers(StateCommand.EffectAdded, StateCommand.OtherEffectAdded, w =>
        {
            w.Byte(effect).Int(0).Int(length).Int(value);
            if (effect is Frozen or Stunned or Waiting) w.Short(Self.X).Short(Self.Y);
            if (effect is Hypnotised) w.Byte(0);
        });
        Game.Thread.After(length / 1000.0, () =>
        {
            // Timers are not cancelled, so an old one must notice that it is out of date. A state
            // due to end at 110 and renewed until 115 has two; the one at 110 finds 115 and does
            // nothing.
            if (effects.GetValueOrDefault(effect) == end) EndEffect(effect);
        });
    }

    public bool Has(int effect) => effects.ContainsKey(effect);

    void EndEffect(int effect)
    {
        effects.Remove(effect);
        (this as Player)?.Send(StateCommand.EffectRemoved, w => WriteEnd(w.Byte(effect), effect));
        Room?.Tell(StateCommand.OtherEffectRemoved, w =>
        {
            w.Int(Id).Byte(effect);
            if (effect is Hidden) w.Short(Self.X).Short(Self.Y);
            else WriteEnd(w, effect);
        }, except: this);
    }

    /// Some states give back the values that they changed.
    void WriteEnd(ByteWriter w, int effect)
    {
        if (effect is Fed or Bat) w.Int(Self.Hp).Int(Self.Mp);
        if (effect is Poisoned or Medicine or HealthReturns) w.Int(Self.Hp);
        if (effect is MoreHealth) w.Int(Self.Hp).Int(MaxHp);
        if (effect is Awakened) w.Int(Self.Hp).Int(MaxHp).Int(Self.Mp).Int(MaxMp);
    }

    void TellOwnAndOthers(Command own, Command others, Action<ByteWriter> fields)
    {
        (this as Player)?.Send(own, fields);
        // Others get the same fields, with the person's id in front.
        Room?.Tell(others, w => fields(w.Int(Id)), except: this);
    }
}
