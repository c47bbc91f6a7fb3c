namespace Kessar;

/// <summary>A window or a screen that carries out its buttons' actions itself, by number.</summary>
public interface IActionPopup
{
    void performPopup(short idAction, short indexAction);
}
