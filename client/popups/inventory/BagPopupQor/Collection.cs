namespace Kessar;

// The page of the fashion collection.
public partial class BagPopupQor
{
    /// <summary>The chosen costume, kept from one opening to the next until the session ends.</summary>
    public int indexBST;

    public CollectionPage collection => shown<CollectionPage>();

    void createFashion()
    {
        if (GameCanvas.isSieuTap) newPage("objFashion", page => new CollectionPage(this, page));
    }

    public void refreshCollectFashion() => collection?.refresh();
}
