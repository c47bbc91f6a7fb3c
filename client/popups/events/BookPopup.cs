/*
 * Offers one shared popup, which gI creates when me is null.
 */
namespace Kessar;

public partial class BookPopup : PopupQor
{
    public static BookPopup me;

    public static BookPopup gI() => me ??= new();

    public void init() { }

    public void updateBook() { }

    public void updateBook(BookExploreObj bObj) { }
}
