namespace Kessar.Server;

sealed class Account
{
    /// <summary>Clients show a channel's number beside the map's name.</summary>
    public const int FirstChannel = 1;

    public required string Name { get; init; }
    /// <summary>Quick-play accounts have none: their name is enough.</summary>
    public PasswordHash? Password { get; set; }
    public string Phone { get; set; } = "";
    public string Birthday { get; set; } = "";
    public string Mail { get; set; } = "";
    public Surprise NextLogin { get; set; }
    public int Channel { get; set => field = Math.Max(value, FirstChannel); } = FirstChannel;
    public Character? Character { get; set; }
}

/// <summary>What may wait for an account at its next login.</summary>
enum Surprise { None, Refusal, PictureCode, BirthDate, Maintenance, OtherAddress }
