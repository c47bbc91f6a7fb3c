using Kessar.Server.World;

namespace Kessar.Server;

partial class Person
{
    /// <summary>Effects by their number.</summary>
    public const int Fed = 0, Burning = 1, Iced = 2, Dazed = 3, Slow = 5, Mending = 17, Sealed = 42, Cursed = 43, Released = 44, Bound = 45, Rage = 48;
    const int Hiding = 11, BatForm = 12, Hypnotised = 54, Shield = 57;

    /// <summary>Types of effects: the type decides which further fields a message has.</summary>
    const int Food = 0, Frozen = 2, Stunned = 3, Poisoned = 4, Hidden = 11, Bat = 12, Medicine = 13, Waiting = 14, HealthReturns = 17;
    const int MoreHealth = 23, Awakened = 31;

    readonly Dictionary<int, (double End, int Value)> effects = [];

    int TypeOf(int effect) => Game.World.TimedEffects[effect].Type;

    /// <summary>The active effects, as skill options.</summary>
    IEnumerable<OptionValue> States => effects.Select(effect => new OptionValue(Game.World.TimedEffects[effect.Key].Option, effect.Value.Value));

    /// <summary>
    /// Gives an effect, which everybody in the room sees, for some milliseconds. The value is for effects without one of their own. Returns false if a
    /// hindrance is not possible now.
    /// </summary>
    public bool AddEffect(int effect, int length, int value = 0)
    {
        if (hindrances.Contains(effect) && !hindrance.TryBegin(Game.Thread.Now)) return false;
        if (Game.World.TimedEffects[effect].Value is not 0 and var own) value = own;
        // Only prolong a hiding effect: ending and restarting it would show the person for a moment.
        bool staysHidden = effects.ContainsKey(effect) && TypeOf(effect) is Hidden or Bat;
        if (effects.ContainsKey(effect) && !staysHidden) TellEnd(effect);
        if (effect is Hypnotised && Room is not null) value = Room.Map.FloorBelow(Self.X, Self.Y); // the line along which the person moves
        effects[effect] = (Game.Thread.Now + length / 1000.0, value);
        Adapt(effect);
        if (staysHidden) Prolong(effect);
        else Begin(effect);
        return true;
    }

    void Begin(int effect)
    {
        TellOwnAndOthers(StateCommand.EffectAdded, StateCommand.OtherEffectAdded, w =>
        {
            WriteTimes(w, effect);
            if (TypeOf(effect) is Frozen or Stunned or Waiting) w.Short(Self.X).Short(Self.Y);
            if (effect is Hypnotised) w.Byte(0);
        });
        EndInTime(effect);
        if (effect is Burning) Burn(effects[effect].End);
    }

    void Prolong(int effect)
    {
        TellOwnAndOthers(StateCommand.EffectChanged, StateCommand.OtherEffectChanged, w => WriteTimes(w, effect));
        EndInTime(effect);
    }

    void WriteTimes(ByteWriter w, int effect)
    {
        (double end, int value) = effects[effect];
        w.Byte(effect).Int(0).Int((int)Math.Round((end - Game.Thread.Now) * 1000)).Int(value);
    }

    void EndInTime(int effect)
    {
        double end = effects[effect].End;
        Game.Thread.After(end - Game.Thread.Now, () =>
        {
            if (effects.GetValueOrDefault(effect).End == end) EndEffect(effect);
        });
    }

    /// <summary>Sends speed and limits if this effect may have changed them.</summary>
    void Adapt(int effect)
    {
        Stat stat = Game.World.SkillOptions[Game.World.TimedEffects[effect].Option].Adds;
        if (stat is Stat.Hp or Stat.Mp or Stat.Speed) (this as Player)?.ShowLimits();
    }

    /// <summary>Saves effects that change stats until the next login; drops all others.</summary>
    protected void KeepStates()
    {
        Self.States.AddRange(effects.Where(effect => Game.World.TimedEffects[effect.Key].Option != 0)
            .Select(effect => new KeptState(effect.Key, effect.Value.End - Game.Thread.Now, effect.Value.Value)));
        effects.Clear();
    }

    /// <summary>Restores the saved effects. <c>ShowStates</c> sends them later, once the client has received its character.</summary>
    public void TakeUpStates()
    {
        foreach (KeptState state in Self.States) effects[state.Effect] = (Game.Thread.Now + state.Seconds, state.Value);
        Self.States.Clear();
    }

    /// <summary>Sends all effects again: a client whose character was only renamed still shows the old ones.</summary>
    public void ShowStates()
    {
        foreach (int effect in effects.Keys)
        {
            TellEnd(effect);
            Begin(effect);
        }
    }

    public bool Has(int effect) => effects.ContainsKey(effect);

    /// <summary>Writes the effects with their remaining time, for clients that arrive later.</summary>
    public void WriteEffects(ByteWriter w) => w.List(effects.ToArray(), (_, effect) =>
    {
        int left = (int)((effect.Value.End - Game.Thread.Now) * 1000);
        w.Byte(effect.Key).Int(0).Int(left).Short(Math.Clamp(effect.Value.Value, short.MinValue, short.MaxValue));
    });

    /// <summary>Returns the damage that the shield lets through. Clients show the shield's rest over the health.</summary>
    public int PassShield(int damage)
    {
        if (damage == 0 || !effects.TryGetValue(Shield, out (double End, int Value) shield)) return damage;
        int taken = Math.Min(damage, shield.Value), left = shield.Value - taken;
        effects[Shield] = (shield.End, left);
        Room?.Tell(FeatureCommand.EffectValue, w => w.Int(Id).Byte(Shield).Int(left));
        if (left == 0) EndEffect(Shield);
        return damage - taken;
    }

    void EndEffect(int effect)
    {
        effects.Remove(effect);
        if (hindrances.Contains(effect)) hindrance.End(Game.Thread.Now);
        Adapt(effect);
        TellEnd(effect);
    }

    void TellEnd(int effect)
    {
        (this as Player)?.Send(StateCommand.EffectRemoved, w => WriteEnd(w.Byte(effect), effect));
        Room?.Tell(StateCommand.OtherEffectRemoved, w =>
        {
            w.Int(Id).Byte(effect);
            if (TypeOf(effect) is Hidden) w.Short(Self.X).Short(Self.Y);
            else WriteEnd(w, effect);
        }, except: this);
    }

    /// <summary>Writes the values that the end of an effect restores.</summary>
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
