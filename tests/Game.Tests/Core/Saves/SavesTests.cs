using System.Text;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Game.Tests.Core.Saves;

public class SavesTests : IDisposable
{
    private readonly HeadlessCore _core = new(managers: [typeof(Purse), typeof(Chest)]);
    private readonly string _file = Path.Combine(PerFileStateProvider.SaveDir, $"{HashHelper.ComputeHash("Purse")}.dat");

    [Fact]
    public void What_was_earned_is_there_after_a_restart_and_belongs_to_its_manager()
    {
        _core.Get<Purse>().Earn(5);

        _core.SaveAndReopen();

        Assert.Equal(5, _core.Get<Purse>().Coins);
        Assert.Equal(0, _core.Get<Chest>().Coins);
        Assert.Equal("""{"Coins":5}""", File.ReadAllText(_file));
        Assert.False(_core.Get<Purse>().WasNew);
        Assert.True(_core.Get<Chest>().WasNew);
    }

    [Fact]
    public void What_could_not_be_written_is_written_by_the_next_save()
    {
        _core.Get<Purse>().Earn(5);
        Directory.CreateDirectory(_file);
        _core.Save();

        Directory.Delete(_file);
        _core.SaveAndReopen();

        Assert.Equal(5, _core.Get<Purse>().Coins);
    }

    [Fact]
    public void A_full_disk_leaves_the_save_alone_until_there_is_room()
    {
        _core.Get<Purse>().Earn(5);
        _core.Save();
        _core.Get<Purse>().Earn(2);

        Device.FreeStorage = 1_000_000;
        using (Log.Expect("not enough space"))
            _core.Save();
        Assert.Equal((true, """{"Coins":5}"""), (_core.Saves.IsFailing, File.ReadAllText(_file)));

        Device.FreeStorage = null;
        _core.Save();
        Assert.Equal((false, """{"Coins":7}"""), (_core.Saves.IsFailing, File.ReadAllText(_file)));
    }

    [Fact]
    public void Saving_in_the_background_writes_one_record_a_frame_and_loses_no_change()
    {
        using var host = new HeadlessHost();
        _core.Get<Purse>().Earn(5);
        _core.Get<Chest>().Earn(1);

        var save = _core.Saves.SaveAsync();
        Assert.False(File.Exists(_file));
        host.RunFrames(1);
        _core.Get<Purse>().Earn(2);
        host.Wait(save);
        _core.SaveAndReopen();

        Assert.Equal((7, 1), (_core.Get<Purse>().Coins, _core.Get<Chest>().Coins));
    }

    [Fact]
    public void What_is_bought_while_the_game_saves_does_not_count_as_failed()
    {
        using var host = new HeadlessHost();
        _core.Get<Chest>().Earn(1);
        _core.Saves.KeepChangesTogether();
        var save = _core.Saves.SaveAsync();
        for (var frame = 0; frame < 20; frame++)
        {
            Assert.True(_core.Saves.SaveTogether(() => _core.Get<Purse>().Earn(1)));
            host.RunFrames(1);
            Assert.False(_core.Saves.IsFailing);
        }

        host.Wait(save);
        Assert.Equal("""{"Coins":20}""", File.ReadAllText(_file));
    }

    [Fact]
    public void A_save_at_once_does_not_wait_for_one_that_is_held()
    {
        using var host = new HeadlessHost();
        _core.Get<Purse>().Earn(5);
        _core.Saves.PauseSaving();
        var held = _core.Saves.SaveAsync();
        host.RunFrames(10);
        Assert.False(File.Exists(_file));

        _core.Save();

        Assert.True(File.Exists(_file));
        _core.Saves.UnpauseSaving();
        host.Wait(held);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"Coins\":")]
    public void A_damaged_save_is_kept_aside_and_the_one_before_it_counts(string damage)
    {
        _core.Get<Purse>().Earn(5);
        _core.Save();
        _core.Get<Purse>().Earn(2);
        _core.Save();
        File.WriteAllText(_file, damage);

        _core.Reopen();

        Assert.Equal(5, _core.Get<Purse>().Coins);
        Assert.Single(Directory.GetFiles(PerFileStateProvider.SaveDir, "*unreadable*"));
    }

    [Fact]
    public void Developers_can_start_anew_or_from_the_backup()
    {
        _core.Get<Purse>().Earn(5);
        _core.Saves.SaveBackup();
        _core.Get<Purse>().Earn(2);

        SaveCheatsController.UseBackupSaveOnStartCheatActivity = true;
        _core.SaveAndReopen();
        Assert.Equal(5, _core.Get<Purse>().Coins);

        SaveCheatsController.ResetSaveOnStartCheatActivity = true;
        _core.SaveAndReopen();
        Assert.True(_core.Get<Purse>().WasNew);
    }

    [Fact]
    public void Starting_anew_works_before_anything_was_saved()
    {
        SaveCheatsController.ResetSaveOnStartCheatActivity = true;

        _core.Reopen();

        Assert.True(_core.Get<Purse>().WasNew);
    }

    [Fact]
    public void The_save_of_an_older_version_is_not_read_once_there_are_newer_files()
    {
        _core.Get<Chest>().Earn(1);
        _core.Save();
        File.WriteAllText(Path.Combine(Folders.Data, "sgsf.bin"),
            $$"""{ "States": { "{{HashHelper.ComputeHash(typeof(Purse))}}": { "Coins": 9 } } }""");

        _core.Reopen();

        Assert.Equal((0, 1), (_core.Get<Purse>().Coins, _core.Get<Chest>().Coins));
    }

    [Fact]
    public void A_move_from_the_older_save_that_was_cut_off_goes_on_at_the_next_start()
    {
        var (purse, chest) = (HashHelper.ComputeHash(typeof(Purse)), HashHelper.ComputeHash(typeof(Chest)));
        var old = Path.Combine(Folders.Data, "sgsf.bin");
        File.WriteAllText(old, $$"""{ "States": { "{{purse}}": { "Coins": 9 }, "{{chest}}": { "Coins": 4 } } }""");
        _core.Reopen();
        _core.Get<Chest>().Earn(1);
        Directory.CreateDirectory(_file);
        _core.Save();
        Directory.Delete(_file);

        _core.Reopen();
        Assert.Equal((9, 5), (_core.Get<Purse>().Coins, _core.Get<Chest>().Coins));

        _core.Save();
        SafeFile.Delete(_file);
        _core.Reopen();
        Assert.True(_core.Get<Purse>().WasNew);
    }

    [Fact]
    public void Without_a_backup_the_save_stays()
    {
        _core.Get<Purse>().Earn(5);

        SaveCheatsController.UseBackupSaveOnStartCheatActivity = true;
        _core.SaveAndReopen();

        Assert.Equal(5, _core.Get<Purse>().Coins);
    }

    [Theory]
    [InlineData("sgsf.bin", false)]
    [InlineData("gsf.bin", true)]
    public void The_save_of_an_older_version_moves_into_files_of_its_own(string name, bool isScrambled)
    {
        var document = Encoding.UTF8.GetBytes(
            $$"""{ "Version": 1, "States": { "{{HashHelper.ComputeHash("Purse")}}": { "Coins": 9 } } }""");
        var old = Path.Combine(Folders.Data, name);
        File.WriteAllBytes(old, isScrambled ? Scramble(document) : document);

        _core.Reopen();
        Assert.Equal(9, _core.Get<Purse>().Coins);
        _core.Save();
        File.Delete(old);
        _core.Reopen();

        Assert.Equal(9, _core.Get<Purse>().Coins);
    }

    [Fact]
    public void A_damaged_save_of_an_older_version_lets_the_game_start_anew()
    {
        File.WriteAllBytes(Path.Combine(Folders.Data, "gsf.bin"), [1, 2, 3, 4, 5, 6]);

        _core.Reopen();

        Assert.True(_core.Get<Purse>().WasNew);
    }

    public void Dispose() => _core.Dispose();

    private static byte[] Scramble(byte[] document)
    {
        var inner = Encoding.ASCII.GetBytes(Convert.ToBase64String(document));
        var key = Encoding.ASCII.GetBytes(Device.UniqueId);
        return [.. BitConverter.GetBytes(Crc32.Of(inner)).Concat(inner).Select((value, i) => (byte)(value ^ key[i % key.Length]))];
    }

    private sealed class Coinage : TrackingState
    {
        public int Coins { get; set; }
    }

    private class Purse(IStateProvider state, ILog log, EventManager events) : StateManager<Coinage>(state, log, events)
    {
        public int Coins => _state.Coins;
        public bool WasNew => stateJustCreated;

        public void Earn(int coins)
        {
            _state.Coins += coins;
            Save();
        }

        protected override void CreateNewState() => _state = new Coinage();
    }

    private sealed class Chest(IStateProvider state, ILog log, EventManager events) : Purse(state, log, events);
}
