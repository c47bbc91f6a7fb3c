/*
 * Builds the beast's mount model once, in the constructor, and keeps the inherited empty update().
 */
using Kessar.Engine;

namespace Kessar;

sealed class BeastPortrait : BookPortrait
{
    public BeastPortrait(UIObject frame, ItemGameTemplate beast) : base(frame, 0)
    {
        name = beast.name;
        MountModel.create(obj, beast.id);
    }
}
