/*
 * Reports milestones such as a login, a level or a purchase to two services, PhoneSide.eventLog
 * and PhoneSide.attribution, under names that may differ between them.
 */
namespace Kessar;

// Reports how far players get.
public partial class SDKPopup
{
    public static void loginEventLogin() => report("af_login", "af_login");
    public static void loginEventLevel_1() => report("af_start_trial", "af_event_start", "af_param_1", "1");
    public static void loginEventVerifi() => report("af_complete_registration", "af_complete_registration", "af_registration_method", "");
    public static void loginEventPurchase() => report("af_event_end", "af_event_end", "af_event_end", "");
    public static void loginEventUpdateGame() => report("af_update", "af_update");

    public static void loginEventLevel_10()
    {
        PhoneSide.attribution.report("af_tutorial_completion", "af_param_1", "1");
        PhoneSide.eventLog.report("af_tutorial_completion");
    }

    /// <summary>
    /// The log gets only the event's name; key and value go to attribution alone, and both are null
    /// for events without a parameter.
    /// </summary>
    static void report(string log, string attribution, string key = null, string value = null)
    {
        PhoneSide.eventLog.report(log);
        PhoneSide.attribution.report(attribution, key, value);
    }
}
