namespace Kessar;

/// <summary>Interface colours that windows share, 0xRRGGBB.</summary>
public static class Colors
{
    public const int buttonOk = 0xBA5E0C;
    public const int buttonNo = 0x62609A;
    public const int textXu = 0xA7A7A7;
    public const int textXuOnPaper = 0x808080;
    public const int textMenu = 0xEFDD9E;
    public const int color_grown = 0x8E341A;
    public const int background = 0xFBF8E0;
    public const int noUpgrade = 0x878787;
    public const int textParty = 0xA37A3A;
    public const int textNameParty = 0x964117;
    public const int textHP = 0xDD4B4B;
    public const int textMP = 0x4167AC;
    public const int textLv = 0x964117;
    public const int textYen = 0xE49D7A;
    public const int textLuong = 0xEBC200;
    public const int textVote = 0x095E3C;

    /// <summary>On paper: the usual writing, and that of trade and market.</summary>
    public const int ink = 0x943C16, inkMarket = 0x7D2F3B;

    /// <summary>On a page: what a line is about, and what it says.</summary>
    public const int inkHeading = 0x8A3117, inkValue = 0xC6884E;

    /// <summary>The outline of a number on an icon.</summary>
    public const int numberOutline = 0x532815;
}
