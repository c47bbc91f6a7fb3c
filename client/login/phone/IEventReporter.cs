namespace Kessar;

/// Counts how far players get.
public interface IEventReporter
{
    void report(string name, string key = null, string value = null);
}
