using System.Text.RegularExpressions;

namespace Kessar.Server;

/// <summary>A number within its group. The group is a command of its own on the wire; the main commands are group 0, which has no header.</summary>
readonly partial record struct Command(sbyte Group, sbyte Number)
{
    const sbyte Service = -28, Login = -29, State = -30, Feature = -31;

    public static implicit operator Command(MainCommand command) => new(0, (sbyte)command);
    public static implicit operator Command(ServiceCommand command) => new(Service, (sbyte)command);
    public static implicit operator Command(LoginCommand command) => new(Login, (sbyte)command);
    public static implicit operator Command(StateCommand command) => new(State, (sbyte)command);
    public static implicit operator Command(FeatureCommand command) => new(Feature, (sbyte)command);

    /// <summary>Takes the sub-command off a payload when the command is a group.</summary>
    public static Command Read(sbyte first, ByteReader payload) =>
        first is <= Service and >= Feature ? new(first, payload.SByte()) : new(0, first);

    /// <summary>The command in words, for the log.</summary>
    public override string ToString()
    {
        string? name = Group switch
        {
            Service => Enum.GetName((ServiceCommand)Number),
            Login => Enum.GetName((LoginCommand)Number),
            State => Enum.GetName((StateCommand)Number),
            Feature => Enum.GetName((FeatureCommand)Number),
            _ => Enum.GetName((MainCommand)Number),
        };
        return name is null ? $"command {Group}/{Number}" : WordStart().Replace(name, " $0").ToLowerInvariant();
    }

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex WordStart();
}
