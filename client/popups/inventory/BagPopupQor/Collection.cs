namespace Kessar;

/// The page of the fashion collection.
public partial class BagPopupQor
{
    void createFashion() { }

    public void refreshCollectFashion() { }
}
