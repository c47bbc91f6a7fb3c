namespace Kessar.Server;

sealed class Account
{
    /// <summary>The lowest channel. Clients show a channel's number beside the map's name.</summary>
    public const int FirstChannel = 1;

    public required string Name { get; init; }
    /// <summary>Null for quick-play accounts: their name is enough.</summary>
    public PasswordHash? Password { get; set; }
    public string Phone { get; set; } = "";
    public string Birthday { get; set; } = "";
    public string Mail { get; set; } = "";
    public Surprise NextLogin { get; set; }
    public int Channel { get; set => field = Math.Max(value, FirstChannel); } = FirstChannel;
    public Character? Character { get; set; }
}

/// <summary>Exceptional answers to an account's next login, set by chat commands.</summary>
enum Surprise { None, Refusal, PictureCode, BirthDate, Maintenance, OtherAddress }
