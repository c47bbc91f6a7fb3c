namespace Kessar.Server;

partial class Person
{
    /// Effects by their number.
    protected const int Fed = 0, Hypnotised = 54;
    public const int Burning = 1, Iced = 2, Dazed = 3, Sealed = 42, Cursed = 43, Released = 44, Bound = 45, Rage = 48;
    const int Hiding = 11, Mending = 17, BladeOnFire = 30;

    /// Types of effects: the type decides which further fields a message has.
    const int Food = 0, Frozen = 2, Stunned = 3, Poisoned = 4, Hidden = 11, Bat = 12, Medicine = 13, Waiting = 14, HealthReturns = 17;
    const int MoreHealth = 23, Awakened = 31;

    readonly Dictionary<int, (double End, int Value)> effects = [];

    int TypeOf(int effect) => Game.World.TimedEffects[effect].Type;

    /// A state that everybody here sees, for a time in milliseconds.
    public void AddEffect(int effect, int length, int value)
    {
        double end = Game.Thread.Now + length / 1000.0;
        if (effects.ContainsKey(effect)) EndEffect(effect);
        if (effect is Hypnotised && Room is not null) value = Room.Map.FloorBelow(Self.X, Self.Y); // the line that he moves along
        effects[effect] = (end, value);
        TellOwnAndOthers(StateCommand.EffectAdded, StateCommand.OtherEffectAdded, w =>
        {
            w.Byte(effect).Int(0).Int(length).Int(value);
            if (TypeOf(effect) is Frozen or Stunned or Waiting) w.Short(Self.X).Short(Self.Y);
            if (effect is Hypnotised) w.Byte(0);
        });
        Game.Thread.After(length / 1000.0, () =>
        {
            if (effects.GetValueOrDefault(effect).End == end) EndEffect(effect);
        });
        if (effect is Burning or Mending) Pulse(effect, end);
    }

    public bool Has(int effect) => effects.ContainsKey(effect);

    /// For those who come later: each effect with the time that it has left.
    public void WriteEffects(ByteWriter w) => w.List(effects.ToArray(), (_, effect) =>
    {
        int left = (int)((effect.Value.End - Game.Thread.Now) * 1000);
        w.Byte(effect.Key).Int(0).Int(left).Short(Math.Clamp(effect.Value.Value, short.MinValue, short.MaxValue));
    });

    void EndEffect(int effect)
    {
        effects.Remove(effect);
        (this as Player)?.Send(StateCommand.EffectRemoved, w => WriteEnd(w.Byte(effect), effect));
        Room?.Tell(StateCommand.OtherEffectRemoved, w =>
        {
            w.Int(Id).Byte(effect);
            if (TypeOf(effect) is Hidden) w.Short(Self.X).Short(Self.Y);
            else WriteEnd(w, effect);
        }, except: this);
    }

    /// Some states give back the values that they changed.
    void WriteEnd(ByteWriter w, int effect)
    {
        int type = TypeOf(effect);
        if (type is Food or Bat) w.Int(Self.Hp).Int(Self.Mp);
        if (type is Poisoned or Medicine or HealthReturns) w.Int(Self.Hp);
        if (type is MoreHealth) w.Int(Self.Hp).Int(MaxHp);
        if (type is Awakened) w.Int(Self.Hp).Int(MaxHp).Int(Self.Mp).Int(MaxMp);
    }

    void TellOwnAndOthers(Command own, Command others, Action<ByteWriter> fields)
    {
        (this as Player)?.Send(own, fields);
        Room?.Tell(others, w => fields(w.Int(Id)), except: this);
    }
}
