namespace PexloGames.Tests;

sealed class SetClock(DateTime now) : TimeProvider
{
    public DateTime Time { get; set; } = now;
    protected override DateTime NowImpl() => Time;
}

public sealed class TimeTests : IDisposable
{
    static readonly DateTime noon = new(2026, 3, 5, 12, 0, 0);

    readonly GameHost game = new("Jobs", new Dictionary<string, string>
    {
        ["scenes/Jobs"] = """{ "children": { "Supplies": { "SupplyContainer": { "Gold": "G", "Gems": "G", "Meat": "G" } }, "Jobs": { "TimeDelaySpawner": { "timeDelayTemplate": "TimeDelay" } } } }""",
        ["scenes/Init"] = """{ "children": {} }""",
        ["assets/G"] = """{ "$type": "Supply" }""",
    });
    readonly SetClock clock = new(noon);

    public TimeTests() => game.Do(() => TimeProvider.Instance = clock);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_job_is_done_when_its_date_has_passed_and_leaves_two_seconds_later()
    {
        int done = 0;
        var job = game.Do(() => TimeDelaySpawner.Instance.SpawnTimeDelay("Hut", noon.AddMinutes(60), 60, () => done++));
        Assert.Equal("HutTimeDelay", job.Object.Name);

        game.Run(1);
        Assert.Equal(0, done);

        clock.Time = noon.AddMinutes(61);
        game.Do(() => TimeScaleUtility.SetTimeScale(0));
        game.Run(2);
        Assert.Equal(0, done); // the game stands still

        game.Do(() => TimeScaleUtility.SetTimeScale(1));
        game.Run(0.6f);
        Assert.Equal(1, done);
        Assert.True(job.IsAlive);

        game.Run(2);
        Assert.Equal((1, false), (done, job.IsAlive));
    }

    /// <summary>Saves from before this was stored were written in the time of the machine.</summary>
    [Fact]
    public void Waits_end_at_the_same_moment_wherever_the_player_travels()
    {
        using var folder = new TemporaryFolder();
        Assert.Equal(13, HourIn(zone: 1));
        Assert.Equal(13, HourIn(zone: 9));
        Assert.Equal(13, HourIn(zone: -5));

        int HourIn(int zone)
        {
            using var there = new GameHost(saves: folder);
            return there.Do(() =>
            {
                Platform.Host = new PlatformHost { ZoneOffset = TimeSpan.FromHours(zone) };
                return TimeProvider.Now.Hour;
            });
        }
    }

    [Fact]
    public void The_game_goes_on_when_all_who_have_paused_it_let_it() => game.Do(() =>
    {
        object popup = new(), lesson = new();
        TimeScaleUtility.Pause(popup);
        TimeScaleUtility.Pause(lesson);
        TimeScaleUtility.Resume(popup);
        TimeScaleUtility.Resume(popup);
        Assert.Equal(0, Time.Scale);

        TimeScaleUtility.Resume(lesson);
        Assert.Equal(1, Time.Scale);

        var window = new SceneObject("Window").Add<DontDisable>();
        TimeScaleUtility.Pause(window);
        Objects.DestroyNow(window.Object);
        TimeScaleUtility.ResumeForGone();
        Assert.Equal(1, Time.Scale);
    });

    [Fact]
    public void An_hour_is_skipped_for_eight_gems_or_not_at_all()
    {
        bool isDone = false;
        var (job, gems) = game.Do(() => (TimeDelaySpawner.Instance.SpawnTimeDelay("", noon.AddMinutes(60), 60, () => isDone = true),
            SupplyContainer.Instance.Gems));

        game.Do(() => gems.Initialize(7));
        Assert.False(game.Do(job.SkipTimeDelay));
        game.Run(1);
        Assert.Equal((7, false), (gems.Amount, isDone));

        game.Do(() => gems.Initialize(8));
        Assert.True(game.Do(job.SkipTimeDelay));
        game.Run(0.6f);
        Assert.Equal((0, true), (gems.Amount, isDone));
    }

    [Theory]
    [InlineData("2.03:04:05", "2d 3h 4m ", "2 days 3 hours 4 minutes ", "2 days\n3 hours\n4 minutes")]
    [InlineData("01:30:00", "1h 30m 0s", "1 hours 30 minutes 0 seconds", "1 hour\n30 minutes\n0 seconds")]
    [InlineData("00:00:59", "0m 59s", "0 minutes 59 seconds", "0 minutes\n59 seconds")]
    [InlineData("-00:00:01", "0m 0s", "0 minutes 0 seconds", "0 minutes\n0 seconds")]
    public void Countdowns_name_what_is_left(string left, string inShort, string inFull, string onLines)
    {
        var end = noon + TimeSpan.Parse(left, System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal((inShort, inFull, onLines), game.Do(() =>
        {
            var timer = new CountdownTimer(end);
            return (timer.GetCountdownString(), timer.GetCountdownString(useLongFormat: true), CountdownTimer.GetCountdownStringWithLineBreaks(end));
        }));
    }

    [Fact]
    public void An_event_keeps_its_end_however_often_it_is_loaded()
    {
        var hour = TimeSpan.FromHours(1);
        game.Do(() => Assert.Equal(noon.AddHours(1), TimedEvent.LoadTimedEvent("Sale", hour, out bool wasThere).ExpiryTimer.EndTime));

        clock.Time = noon.AddMinutes(10);
        bool wasThere = false;
        var sale = game.Do(() => TimedEvent.LoadTimedEvent("Sale", hour, out wasThere));
        Assert.True(wasThere);
        Assert.Equal(noon.AddHours(1), sale.ExpiryTimer.EndTime);

        game.Do(() => sale.StartAgain(hour));
        Assert.Equal(noon.AddMinutes(70), sale.ExpiryTimer.EndTime);

        game.Expect("is not a date");
        game.Do(() => Preferences.Protected.SetText("ExpiryForSale", "next week"));
        Assert.Equal(noon.AddMinutes(70), game.Do(() => new TimedEvent("Sale", hour).ExpiryTimer.EndTime));
    }

    [Fact]
    public void A_date_is_stored_once_and_to_the_second()
    {
        game.Do(() =>
        {
            clock.Time = noon.AddMilliseconds(500);
            Assert.True(PreferencesUtility.SaveDateTime("Hut", 3, TimeUnit.days));
            Assert.False(PreferencesUtility.SaveDateTime("Hut", 5, TimeUnit.days));
            Assert.Equal(noon.AddDays(3), PreferencesUtility.GetDateTime("Hut"));

            DateTime[] escapes = [noon, noon.AddHours(1)];
            PreferencesUtility.SetDateTimeArray("Pen", escapes);
            Assert.Equal(escapes, PreferencesUtility.GetDateTimeArray("Pen"));
            Assert.Empty(PreferencesUtility.GetDateTimeArray("None"));
        });
    }

    [Fact]
    public void Stored_arrays_grow_and_never_shrink()
    {
        game.Do(() =>
        {
            Preferences.Plain.SetInts("Steps", [1, 2, 3]);
            Assert.Equal([1, 2, 3], PreferencesUtility.GetIntArray("Steps", 7, 2));
            Assert.Equal([1, 2, 3, 7, 7], PreferencesUtility.GetIntArray("Steps", 7, 5));
            Assert.Equal([1, 2, 3, 7, 7], Preferences.Plain.GetInts("Steps"));
        });
    }

    [Fact]
    public void After_the_wipe_the_old_game_writes_nothing_back()
    {
        game.Do(() =>
        {
            PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
            Preferences.Protected.SetInt("PlayerLevel", 12);
            Scenes.Load("Jobs").AllowActivation = false; // a load that is still waiting does not get in the way
            PreferencesUtility.ClearPreferences();
            Preferences.Protected.SetInt("PlayerLevel", 12);
        });
        game.Frames(3);

        game.Do(() =>
        {
            Assert.Equal("Init", Scenes.Active.Name);
            Assert.False(PreferencesUtility.HasModeKey());
            Assert.False(Preferences.Protected.Has("PlayerLevel"));
            Preferences.Protected.SetInt("PlayerLevel", 1);
            Assert.Equal(1, Preferences.Protected.GetInt("PlayerLevel"));
        });
    }
}
