/*
 * Registers the words of the console: a fixed list, three commands for the scene of each area and
 * four for each dinosaur. By the rule in ConsoleLine.Read the first registered word in a line
 * wins, unless a longer word that contains it is there too. Order therefore matters only between
 * words that do not contain each other. Handlers for AddCommand take an int, and those for
 * AddActionCommand take nothing.
 */
namespace PexloGames;

// All commands, in the order in which a line is searched for them.
partial class DevConsole
{
    /// <summary>
    /// The number of letters taken after the first one of a name, and the last digit, itself
    /// included, that a hatch command can end in.
    /// </summary>
    const int lettersOfDino = 4, highestHatchDigit = 3;

    void AddFixedCommands()
    {
        // ConsoleLine.Read trims the command's letters and parses the rest: "addfood500" gives
        // 500. Both "addfood" and "addfood-5" give 1, as a sign is not accepted.
        AddCommand("addfood", AddFood);
        AddCommand("addsilver", AddSilver);
        AddCommand("addgems", AddGems);
        AddCommand("usefood", UseFood);
        AddCommand("usesilver", UseSilver);
        AddCommand("usegems", UseGems);
        AddCommand("addplayerxp", AddPlayerXP);
        AddCommand("setdinoxp", SetDinoXP);
        AddCommand("evolve", EvolveChar);
        AddCommand("help", Help);
        AddCommand("reset", Reset);
        AddCommand("main", GoToMainScene);
        AddCommand("addminutes", AddMinutes);
        AddCommand("addhours", AddHours);
        AddCommand("adddays", AddDays);
        AddCommand("resettime", ResetTime);
        AddCommand("restart", Restart);
        AddCommand("completequests", CompleteQuests);
        AddCommand("gooffline", GoOffline);
        AddCommand("isoffline", IsOffline);
        AddCommand("ismaster", IsMasterClient);
        AddCommand("clientstate", LogClientState);
        AddCommand("roominfo", LogRoomInfo);
        AddCommand("leaveroom", LeaveRoom);
        AddCommand("addresources", AddResources);
        AddCommand("useresources", UseResources);
        AddCommand("setquest", SetQuest);
        AddCommand("setlevel", SetLevel);
        AddCommand("autolevel", AutoLevelDino);
        AddCommand("skiptutorial", SkipTutorial);
        AddCommand("heal", Heal);
        AddCommand("hurt", Hurt);
        AddCommand("invisible", Invisible);
        // A line with "invisible" also contains this word, but the longer one wins, whichever is
        // registered first.
        AddCommand("visible", Visible);
        AddCommand("invincible", Invincible);
        AddCommand("hideotherplayers", HideOtherPlayers);
        AddCommand("showotherplayers", ShowOtherPlayers);
        AddCommand("survivecounters", SurvivalCounters);
        AddCommand("sellhabitat", SellHabitat);
        AddCommand("disconnect", Disconnect);
        AddCommand("inactive", Inactive);
        AddCommand("defaultspawn", MoveToDefaultSpawn);
        AddCommand("follow", FollowPlayer);
        AddCommand("setbool", SetBool);
        AddCommand("safearea", PrintSafeArea);
        AddCommand("viewport", PrintUIRootViewport);
        AddCommand("width", PrintScreenWidthHeight);
        AddCommand("sellalldinos", SellAllDinos);
        AddCommand("fps", AddFramerateCounterToGUI);
        AddCommand("msaaon", TurnOnMSAA);
        AddCommand("msaaoff", TurnOffMSAA);
        AddCommand("randomdino", RandomDino);
        AddCommand("testsurvival", TestSurvival);
        AddCommand("androidversion", PrintAndroidVersion);
    }

    void AddSceneCommands()
    {
        foreach (var scene in AreaProgressionData.Instance.areaList.Select(static area => area.scene))
        {
            // Commands are compared ordinally, so the names are lowered to match the fixed words,
            // which are all in lower case.
            string name = scene.SceneName.ToLowerInvariant();
            AddActionCommand("load" + name, () => SceneLoader.PrepareAndLoadNewScene(scene, RoomType.Normal));
            AddActionCommand("survival" + name, () => SceneLoader.PrepareAndLoadNewScene(scene, RoomType.Survival));
            AddActionCommand("pvp" + name, () => SceneLoader.PrepareAndLoadNewScene(scene, RoomType.TeamPvP));
        }
    }

    void AddHatchCommands()
    {
        foreach (var dino in CharacterDataContainer.allDinosList)
            for (int i = 0; i <= highestHatchDigit; i++)
            {
                // A for loop has one variable for all its rounds. Without this copy every command
                // would hatch evolution 4, the value of i after the loop.
                int evolution = i;
                // The digit is part of the word and not a value: "hatchriceb2" is a whole command
                // and hatches evolution 2.
                AddActionCommand(HatchWord(dino.AssetName) + evolution, () => HatchDino(dino, evolution));
            }
    }

    /// <summary>The command for a dinosaur, for example "hatchriceb" for TriceratopsB.</summary>
    internal static string HatchWord(string dino)
    {
        string name = dino.ToLowerInvariant();
        // Takes the second to fifth letters: "triceratops" gives "rice". The limits keep short
        // names from throwing, so "rex" gives "ex" and an empty name adds nothing.
        string stem = "hatch" + name[Math.Min(1, name.Length)..Math.Min(1 + lettersOfDino, name.Length)];
        // The ending keeps variants apart: "RexDominus" becomes "hatchexdod". No name can match
        // both tests, since "dominus" ends in s.
        return name.EndsWith('b') ? stem + "b" : name.EndsWith("dominus", StringComparison.Ordinal) ? stem + "d" : stem;
    }
}
