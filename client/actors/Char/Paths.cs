namespace Kessar;

/// Walking to a place of the map by itself.
public partial class Char
{
    public virtual void setMoveAutoToTarget(mObj obj) { }

    public void moveAutoToTarget(float x, float y) { }

    public void updateAutoMove() { }

    public void findPaths(int xFrom, int yFrom, int xTo, int yTo) { }

    public void addListPartPath(int x, int y) { }

    public void updateFindPath() { }

    public void cleanFindPath() { }

    public void stopFindPath() { }

    public virtual void finishFindPath() { }
}
