/*
 * Tests what RmsQor, DataFolder and Preferences leave on the disk. Records are files in
 * RmsQor.folder, which tests set to what DataFolder.claimRecords returns for a host, or for null.
 * A record that cannot be written stays readable from memory and is written by a later
 * RmsQor.update, which waitForRetry triggers by moving the clock. Reading files directly, or
 * through names(), shows what is really saved, while loadRMS may answer from memory.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class RecordTests : GameTest
{
    [Fact]
    public void Records_are_replaced_as_a_whole()
    {
        RmsQor.saveRMS("a", [1, 2, 3]);
        // The new value is shorter, so remains of the old one would show.
        RmsQor.saveRMS("a", [4]);
        RmsQor.saveRMSInt("n", -7);
        RmsQor.saveRMSString("s", "Việt");
        Assert.Equal([4], RmsQor.loadRMS("a"));
        Assert.Equal(-7, RmsQor.loadRMSInt("n"));
        Assert.Equal("Việt", RmsQor.loadRMSString("s"));
        Assert.Equal(["a", "n", "s"], names());
        Assert.Null(RmsQor.loadRMS("none"));
        // A missing number reads as -1, just like a saved -1, while missing bytes and strings read
        // as null.
        Assert.Equal(-1, RmsQor.loadRMSInt("none"));
        Assert.Null(RmsQor.loadRMSString("none"));
    }

    [Fact]
    public void A_record_that_cannot_be_saved_is_used_and_saved_later()
    {
        Out.errorLog = TextWriter.Null;
        RmsQor.saveRMS("a", [1]);
        // Folders that bear the names of the temporary files make writing fail, while the record
        // saved before stays whole.
        string[] obstacles = [.. new[] { "a", "b" }.Select(name => Path.Combine(RmsQor.folder, name + ".new~")), Path.Combine(DataFolder.root, "preferences.txt.new~")];
        foreach (string obstacle in obstacles) Directory.CreateDirectory(obstacle);
        RmsQor.saveRMS("a", [2]);
        RmsQor.saveRMS("b", [3]);
        Preferences.set("window", "640x480");
        Assert.Equal([2], RmsQor.loadRMS("a"));
        Assert.Equal([3], RmsQor.loadRMS("b"));
        // The disk still has the old value, although loading already gives the new one.
        Assert.Equal([1], saved("a"));

        // A wipe also deletes records that wait to be saved.
        RmsQor.deleteAll("b");
        // Frees only "a"; the preferences are still blocked, which must not keep "a" from being
        // saved.
        Directory.Delete(obstacles[0]);
        waitForRetry();
        Assert.Equal([2], saved("a"));
        Assert.Null(RmsQor.loadRMS("b"));

        foreach (string obstacle in obstacles[1..]) Directory.Delete(obstacle);
        waitForRetry();
        // Forgets what is in memory, so the value below comes from the file.
        Preferences.reload();
        Assert.Equal(("640x480", false), (Preferences.get("window"), File.Exists(Path.Combine(RmsQor.folder, "b"))));

        static byte[] saved(string name) => File.ReadAllBytes(Path.Combine(RmsQor.folder, name));
    }

    // Even the system's administrator makes no folder below a file.
    [Theory, InlineData(false), InlineData(true)]
    public void A_login_made_on_a_full_disk_is_there_at_the_next_start(bool isClosedAtOnce)
    {
        Out.errorLog = TextWriter.Null;
        string full = Path.Combine(DataFolder.root, "records");
        // A file where the folder for records should be keeps claimRecords from making one, so it
        // has to be there before the claim.
        File.WriteAllText(full, "");
        RmsQor.folder = DataFolder.claimRecords(null);
        StartScene.load();
        RmsQor.saveRMSString("accloginqor", "guest");
        frames(200);

        File.Delete(full);
        // Quitting must save at once, without waiting for the next retry.
        if (isClosedAtOnce) GameLoop.Quit();
        else frames(200);
        // The next start must be led to the same folder, or the saved login would not be found.
        Assert.Equal(RmsQor.folder, DataFolder.claimRecords(null));
        Assert.Contains("accloginqor", names());
    }

    [Fact]
    public void A_retry_on_a_full_disk_does_not_try_every_record()
    {
        const int PICTURES = 200;
        Out.errorLog = TextWriter.Null;
        File.WriteAllText(RmsQor.folder, "");
        for (int i = 0; i < PICTURES; i++) Util.writeFile($"picture{i}", [1], encode: true);
        RmsQor.saveRMSString("accloginqor", "guest");
        int refusals = 0;
        // This event also counts exceptions that are caught. It is attached only during the retry,
        // so failures of the first saves do not count.
        AppDomain.CurrentDomain.FirstChanceException += count;
        waitForRetry();
        AppDomain.CurrentDomain.FirstChanceException -= count;
        // With 201 records waiting, at most 20 failures show that the retry gives up early.
        Assert.InRange(refusals, 2, PICTURES / 10);

        File.Delete(RmsQor.folder);
        waitForRetry();
        // Once the obstacle is gone, one retry saves all of them, the 200 pictures and the login.
        Assert.Equal(PICTURES + 1, names().Count());

        void count(object sender, EventArgs e) => refusals++;
    }

    [Fact]
    public void Preferences_outlast_a_wipe_and_the_run()
    {
        // The equals sign in the name and the line break in the value must both survive being
        // stored as text.
        Preferences.set("a=b", "c=\nd");
        Preferences.set("gone", "1");
        RmsQor.deleteKey("gone");
        RmsQor.Delete();
        Preferences.reload();
        Assert.Equal(("c=\nd", null), (Preferences.get("a=b"), Preferences.get("gone")));
    }

    [Theory]
    [InlineData("../out")]
    [InlineData("..")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    [InlineData("")]
    public void A_record_name_that_leaves_the_folder_is_refused(string name)
    {
        // The refusal is silent: saving throws nothing, and loading then gives null. The backslash
        // is refused on systems where it separates nothing, too.
        RmsQor.saveRMS(name, [1]);
        Assert.Null(RmsQor.loadRMS(name));
        Assert.False(File.Exists(Path.Combine(RmsQor.folder, name)));
    }

    [Fact]
    public void A_wipe_looks_at_record_names_and_not_at_their_folder()
    {
        // The folder's name contains "acc" and "accloginqor", so a wipe that searched the whole
        // path would treat all records alike.
        RmsQor.folder = Path.Combine(RmsQor.folder, "accounts accloginqor");
        string[] all = ["accloginqor", "acc", "pass", "version1", "loadSetting", "saveIPSv", "data", "passBattle", "saveDataMap1", "Maiviewclanin"];
        foreach (string name in all) RmsQor.saveRMS(name, [1]);
        RmsQor.DeleteChangeNgonNgu();
        // This wipe takes "data", "passBattle" and "saveDataMap1" but spares "pass", so the start
        // of a name does not decide. The full wipe below also takes "acc", "pass" and "version1".
        Assert.Equal(["Maiviewclanin", "acc", "accloginqor", "loadSetting", "pass", "saveIPSv", "version1"], names());
        RmsQor.Delete();
        Assert.Equal(["Maiviewclanin", "accloginqor", "loadSetting", "saveIPSv"], names());
    }

    [Fact]
    public void Each_host_has_its_records_and_finds_them_again_after_a_wipe()
    {
        Uri[] hosts = [null, new("http://practice"), new("https://a.example"), new("http://a.example"), new("http://a.example:81"), new("http://[::1]")];
        foreach (Uri host in hosts)
        {
            RmsQor.folder = DataFolder.claimRecords(host);
            // Fails if a host sees the login of one before it, so scheme and port must tell hosts
            // apart.
            Assert.Null(RmsQor.loadRMS("accloginqor"));
            RmsQor.saveRMSString("accloginqor", $"{host}");
            // The login outlasts this wipe, which is why it can be found again below.
            RmsQor.Delete();
        }
        // Capitals, the default port 443 and the path make no difference to whose records these
        // are.
        RmsQor.folder = DataFolder.claimRecords(new("https://A.example:443/path"));
        Assert.Equal("https://a.example/", RmsQor.loadRMSString("accloginqor"));
    }

    [Fact]
    public void A_login_moves_from_a_hosts_http_list_to_https_and_not_back()
    {
        const string Login = "accloginqor", Server = "saveIPSv", Tables = "data";
        // This name ends in "b.example", so a careless comparison would hand its login to the host
        // visited below.
        visit("http://a_b.example", "another host's");
        visit("http://a.example:8080", "old");
        foreach (string record in (string[])[Server, Tables]) RmsQor.saveRMSString(record, "old");

        Assert.Null(visit("https://b.example"));
        // The login comes over from port 8080, so the port does not matter for the move. It is
        // read before "new" replaces it.
        Assert.Equal("old", visit("https://a.example", "new"));
        // The chosen server moves along with the login, the tables do not.
        Assert.Equal(("old", null), (RmsQor.loadRMSString(Server), RmsQor.loadRMSString(Tables)));
        // The http list keeps its own login, so the move is a copy, and "new" has not come back to
        // it.
        Assert.Equal("old", visit("http://a.example:8080"));
        Assert.Null(visit("http://a.example"));
        Assert.Equal("new", visit("https://a.example"));

        // Returns the login that the host's records held, then saves another if one is given.
        static string visit(string host, string login = null)
        {
            RmsQor.folder = DataFolder.claimRecords(new(host));
            string found = RmsQor.loadRMSString(Login);
            if (login != null) RmsQor.saveRMSString(Login, login);
            return found;
        }
    }

    [Fact]
    public void Files_that_the_game_did_not_make_are_left_alone()
    {
        // The second file has the name of the record saved below, so using its folder would first
        // overwrite and then delete it.
        string[] others = [Path.Combine(DataFolder.root, "records", "song"), Path.Combine(DataFolder.root, "records", "practice", "data")];
        Directory.CreateDirectory(Path.GetDirectoryName(others[1]));
        foreach (string file in others) File.WriteAllText(file, "mine");

        RmsQor.folder = DataFolder.claimRecords(null);
        RmsQor.saveRMS("data", [1]);
        RmsQor.Delete();

        Assert.All(others, file => Assert.Equal("mine", File.ReadAllText(file)));
        // A second claim must find the folder of the first, in spite of the foreign files around
        // it.
        Assert.Equal(RmsQor.folder, DataFolder.claimRecords(null));
    }

    [Fact]
    public void Records_of_other_threads_go_through_the_main_thread()
    {
        sbyte[][] read = new sbyte[8][];
        Thread[] workers = [.. read.Select((_, i) => new Thread(() =>
        {
            RmsQor.saveRMS($"w{i}", [(sbyte)i]);
            read[i] = RmsQor.loadRMS($"w{i}");
        }))];
        foreach (Thread worker in workers) worker.Start();
        while (workers.Any(worker => worker.IsAlive)) MainThread.update();
        Assert.Equal(Enumerable.Range(0, 8).Select(i => new[] { (sbyte)i }), read);
    }

    void waitForRetry()
    {
        // Two seconds, in milliseconds, after which a retry is due.
        now += 2000;
        RmsQor.update();
    }

    /// <summary>
    /// Lists what is on the disk, without the mark that DataFolder keeps there. Ordinal order puts
    /// capitals first, so "Maiviewclanin" comes before "acc".
    /// </summary>
    static IEnumerable<string> names() =>
        Directory.GetFiles(RmsQor.folder).Select(Path.GetFileName).Where(name => name != DataFolder.MARK).Order(StringComparer.Ordinal);
}
