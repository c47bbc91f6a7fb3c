namespace Kessar.Tests;

public class RecordTests : GameTest
{
    [Fact]
    public void Records_are_replaced_as_a_whole()
    {
        RmsQor.saveRMS("a", [1, 2, 3]);
        RmsQor.saveRMS("a", [4]);
        RmsQor.saveRMSInt("n", -7);
        RmsQor.saveRMSString("s", "Việt");
        Assert.Equal([4], RmsQor.loadRMS("a"));
        Assert.Equal(-7, RmsQor.loadRMSInt("n"));
        Assert.Equal("Việt", RmsQor.loadRMSString("s"));
        Assert.Equal(["a", "n", "s"], names());
        Assert.Null(RmsQor.loadRMS("none"));
        Assert.Equal(-1, RmsQor.loadRMSInt("none"));
        Assert.Null(RmsQor.loadRMSString("none"));
    }

    [Fact]
    public void A_save_that_breaks_off_leaves_the_old_record()
    {
        Out.errorLog = TextWriter.Null;
        RmsQor.saveRMS("a", [1]);
        Directory.CreateDirectory(Path.Combine(RmsQor.folder, "a.new~"));
        RmsQor.saveRMS("a", [2]);
        Assert.Equal([1], RmsQor.loadRMS("a"));
    }

    [Fact]
    public void Preferences_outlast_a_wipe_and_the_run()
    {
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
    public void A_name_that_leads_elsewhere_is_refused(string name)
    {
        RmsQor.saveRMS(name, [1]);
        Assert.Null(RmsQor.loadRMS(name));
        Assert.False(File.Exists(Path.Combine(RmsQor.folder, name)));
    }

    [Fact]
    public void Wipes_look_at_the_record_and_not_at_its_folder()
    {
        RmsQor.folder = Path.Combine(RmsQor.folder, "accounts accloginqor");
        string[] all = ["accloginqor", "acc", "pass", "version1", "loadSetting", "saveIPSv", "data", "passBattle", "saveDataMap1"];
        foreach (string name in all) RmsQor.saveRMS(name, [1]);
        RmsQor.DeleteChangeNgonNgu();
        Assert.Equal(["acc", "accloginqor", "loadSetting", "pass", "saveIPSv", "version1"], names());
        RmsQor.Delete();
        Assert.Equal(["accloginqor"], names());
    }

    [Fact]
    public void Each_host_has_its_records_and_finds_them_again_after_a_wipe()
    {
        Uri[] hosts = [null, new("http://practice"), new("https://a.example"), new("http://a.example"), new("http://a.example:81"), new("http://[::1]")];
        foreach (Uri host in hosts)
        {
            RmsQor.folder = DataFolder.claimRecords(host);
            Assert.Null(RmsQor.loadRMS("accloginqor"));
            RmsQor.saveRMSString("accloginqor", $"{host}");
            RmsQor.Delete();
        }
        RmsQor.folder = DataFolder.claimRecords(new("https://A.example:443/path"));
        Assert.Equal("https://a.example/", RmsQor.loadRMSString("accloginqor"));
    }

    [Fact]
    public void Files_in_a_folder_that_the_game_did_not_make_are_left_alone()
    {
        string[] others = [Path.Combine(DataFolder.root, "records", "song"), Path.Combine(DataFolder.root, "records", "practice", "data")];
        Directory.CreateDirectory(Path.GetDirectoryName(others[1]));
        foreach (string file in others) File.WriteAllText(file, "mine");

        RmsQor.folder = DataFolder.claimRecords(null);
        RmsQor.saveRMS("data", [1]);
        RmsQor.Delete();

        Assert.All(others, file => Assert.Equal("mine", File.ReadAllText(file)));
        Assert.Equal(RmsQor.folder, DataFolder.claimRecords(null));
    }

    [Fact]
    public void Another_thread_has_the_main_thread_do_it()
    {
        sbyte[] read = null;
        Thread worker = new(() =>
        {
            RmsQor.saveRMS("w", [9]);
            read = RmsQor.loadRMS("w");
        });
        worker.Start();
        while (worker.IsAlive) RmsQor.update();
        Assert.Equal([9], read);
    }

    static IEnumerable<string> names() => Directory.GetFiles(RmsQor.folder).Select(Path.GetFileName).Order(StringComparer.Ordinal);
}
