namespace Kessar;

/// <summary>One of the five materials of a fashion weapon, counted over the whole bag.</summary>
public class FashionMaterial(int templateId)
{
    const int FRAGMENT = 975, KINDS = 5;

    /// <summary>The fragment, then the stones of attack, criticals, accuracy and critical damage: the order of the texts and of the request.</summary>
    public static FashionMaterial[] all() => [.. Enumerable.Range(FRAGMENT, KINDS).Select(id => new FashionMaterial(id))];

    public bool isMarked;

    /// <summary>The first stack, with the count of all; null when the bag has none.</summary>
    public ItemGame entry { get; private set; }

    /// <summary>The stack that the request names: the last bound one, or else the first.</summary>
    public int slot { get; private set; }

    /// <summary>The index among the five.</summary>
    public int kind => templateId - FRAGMENT;

    public int total => entry?.quantity ?? 0;

    public int neededAt(int level) => templateId == FRAGMENT ? Char.MANH_GHEP_VK_FS[level] : Char.DA_GHEP_VK_FS[level];

    public void count(ItemGame[] bag)
    {
        ItemGame[] stacks = Array.FindAll(bag, item => item?.template.id == templateId && item.template.type == ItemGame.T_DA_VK_FASHION);
        entry = stacks.FirstOrDefault()?.clone();
        entry?.quantity = stacks.Sum(stack => stack.quantity);
        // Bound and free ones are counted together.
        entry?.isLock = false;
        slot = (Array.FindLast(stacks, stack => stack.isLock) ?? entry)?.indexUI ?? -1;
        isMarked &= entry != null;
    }
}
