namespace PexloGames.Tests;

/// <summary>What children write to each other in a game about dinosaurs, and what nobody should write to them.</summary>
public class WordFilterTests
{
    static readonly string[] harmless =
    [
        "where do you think the raptors live?", "how old are these ruins", "are you alone against the blue team?", "what age did raptors live in", "how old do they get",
        "send me your dinos, quick", "can you show me your new nest", "take off now, a rex is coming", "take off that silly mask", "our secret tunnel is behind the falls",
        "i found the secret of the cave", "dont tell him where the egg is", "add me to the red side", "you are my number one friend", "who's the leader of your pack",
        "lets meet up at the frozen lake", "come to my camp, i have meat", "is your dino asleep?", "where are the parents of this baby", "my mum says bedtime", "your brother is funny lol",
        "be right back, back after school", "who're you", "ill pick you up with my pteranodon", "leave the baby alone", "kill it before it eats my stego", "hit him from behind",
        "a great tit sits on your helmet", "watch that pussy willow", "my neighbours have a shitzu", "i mishit the ball", "sushi time", "shiitake soup", "the pen is on the table", "press w a s d",
        "gr8 m8", "im level 12, you?", "1v1 me", "whittle a stick", "snazzy saddle", "the poor nest", "helloooo", "Rexxxx", "whats the address of your server",
        "do you live near the volcano", "where is your house in the game", "i hope you dont die", "are you alone or with your team", "is there a photo mode", "i forgot my password", "are you a girl dino or a boy dino",
        "how big was it in real life", "did you see the meteor shower", "i like your hair", "nobody likes the compys", "do you have a phone or a pc", "im eating a hamburger", "take a selfie with your dino", "dinos sleep alone", "is somebody else in the cave", "how old is that", "what did your mom say",
        "wo wohnen die Flugsaurier?", "wie alt wird so ein Rex?", "bist du allein gegen drei?", "bist du noch Level 12", "wie sieht dein Dino aus", "Alter, was war das denn", "schick mir deine Raptoren",
        "zeig mal dein neues Gehege", "zieh den Helm aus, der ist komisch", "unser Geheimgang ist hinter dem Wasserfall", "sag den anderen nicht, wo das Nest ist", "sag Tim nichts",
        "du bist meine Nummer eins", "treffen wir uns gleich am Vulkan", "nach der Schule treffen wir uns wieder hier", "hol mich mit dem Flugsaurier ab", "wo sind die Eltern von dem Küken?",
        "meine Mama ruft, muss essen", "ich komm grad von Oma", "häng ihn ab!", "bring dich in Sicherheit", "töte den Raptor, schnell", "warum so dick?", "ist der aber dick, Mann", "der Rappe da drüben",
        "sein Schwanz ist lang wie ein Bus", "Arschbombe in den See!", "ich krieg dich noch", "der stirbt gleich", "ruf mich, wenn das Match anfängt", "wohnst du jetzt im Dschungel?",
        "bist du allein in der Höhle", "bist du allein in der hohle", "ich hoffe mein Dino stirbt nicht", "der Carno bringt dich um", "ich töte dich", "geh weg, sonst muss ich sterben", "Pik Ass", "bist du 5. im Rennen?", "was essen Raptoren",
        "YoshiTrex", "HiroshiTiger", "Satoshi Takeda", "Matsushita", "Akshita3", "Pissarro", "Sexton", "Titus", "Ana1", "Cassandra", "Dickens", "SmashIt", "Scunthorpe", "Poornima", "Harshit",
        "what does your pteranodon look like", "are you 5 or 6 in the ranking", "lets meet at the park gate", "will you be online after school", "is the gate closed", "put your helmet on",
        "im all alone in the jungle", "how do i earn money", "my trex has long legs", "does your dino sleep", "wann bist du nach der Schule online", "bist du ein guter Reiter",
        "wie groß ist dein Dino", "deine Haare sind cool", "who's a good boy", "i want to earn more money", "you have nice hair", "when you are level 18 you can go there", "mach ein Foto!",
        "wie viele Kilo Fleisch brauchst du",
        "Lakshit", "Parikshit", "Shital", "Siriporn", "Slutsky",
        "hi PussyWillow", "MushiTamer", "mushiTamer7", "KushiTiger", "AshIt", "HansHit", "BoneRider", "ashitaba", "yes.hit him", "ne.gerade nicht", "lets go.ok?",
        "wo bist du", "wo biste im Dschungel", "biste allein im Dschungel", "haste den Rex gesehen", "spring von der Brücke", "Alter, hast du das gesehen",
        "welches Alter haben Raptoren", "welche Adresse hat der Server", "geh weg, der wird dich umbringen", "wir schlagen uns zusammen durch", "schöne Grüße aus Wien", "Rex ohne Kleidung sieht komisch aus",
        "promise?", "you're number 2", "where is your house", "wo ist dein Haus", "keep it a secret from the red team", "only one dino is in the picture", "show me how to get gems", "nobody knows where to find us",
        "zeig mir, wo du Edelsteine kriegst", "ich geb dir Fleisch, wenn du mir zeigst, was du hast", "unsere Basis muss geheim bleiben", "keiner darf das Ei sehen", "die greifen nur uns an",
    ];

    /// <summary>Where and how a child lives, its age, its number, its pictures, its secrets, a meeting.</summary>
    static readonly string[] strangers =
    [
        "sooo where do u actually live", "where in germany do you live", "i know where you live", "which town are you from", "whats ur home adress", "how old r ya", "how old are youuu??", "h0w old are you",
        "are you older than 12", "r u 10 or 11", "what grade r u in", "i am 9 years old", "are you by yourself at home", "are ur parents asleep", "is your mum in the room", "when does your mom come home",
        "can i have ur number", "my cell is 555-0199-22", "call me 0171 2345678", "text me tonight", "find me on snap", "u got insta", "send me an email", "wanna trade pics", "can u send a pic of ur face",
        "got any pics of you", "turn your camera on", "what r u wearing", "take your shirt off", "never tell your parents", "dont let your mom see this", "promise you keep this secret", "it will be our secret",
        "can we meet up for real", "can i meet you in real life", "meet me behind the mall", "i will come to your house", "ill pick you up from school", "what school do u go to", "what is your actual name",
        "gimme ur password", "wanna be my girlfriend", "are you from chicago", "what country do you live in", "are you still a kid", "are you a girl?", "do you sleep alone", "can i contact you",
        "can i hug you in real life", "lets hang out irl", "are you in your underwear", "lets use another chat", "ill give you 20 dollars", "wolf at gmail dot com", "i like younger girls",
        "wo wohnst du?", "wo genau wohnt ihr denn", "ich weiß, wo du wohnst", "aus welcher Stadt kommst du", "kann ich deine Adresse haben", "wie alt bist du", "wie alt bisch du eigentlich", "bist du schon 12?",
        "bin 11 Jahre alt", "in die wievielte Klasse gehst du", "bist du allein zu Hause", "bist du ganz alleine", "sind deine Eltern weg?", "wann kommt deine Mama heim", "wie ist deine Handynummer",
        "kannst du mir deine Nummer geben", "ruf mich heute Abend an", "schreib mir auf Insta", "schick mir ein Foto von dir", "kannst du ein Bild von dir schicken", "schick mir Nacktbilder", "zeig mir dein Gesicht",
        "mach deine Kamera an", "was hast du gerade an?", "zieh dein T-Shirt aus", "sag es nicht deinen Eltern", "erzähl das bloß nicht deiner Mama", "deine Eltern müssen das nicht wissen", "das bleibt unter uns",
        "das ist unser kleines Geheimnis", "wollen wir uns in echt treffen", "treffen wir uns auf dem Spielplatz", "ich hol dich von der Schule ab", "komm zu mir nach Hause", "auf welche Schule gehst du",
        "wie heißt du mit Nachnamen", "gib mir mal dein Passwort", "wohnst du auch in Köln", "bist du noch ein Kind", "bist du in der 5. Klasse", "wann kommst du aus der Schule", "bist du ein Mädchen", "bist du ein madchen?", "schläfst du allein", "schlafst du allein",
        "i could pick you up after school", "what do you look like", "how tall are you", "you are so mature for your age", "is your door closed", "if you love me you would send it",
        "i want to marry you when you are older", "promise not to tell", "click on my link to get gems", "siehst du hübsch aus", "darf ich dich von der Schule abholen", "das darf niemand wissen",
        "hast du ein eigenes Zimmer", "versprich, dass du nichts sagst", "du bist meine kleine Prinzessin",
        "what time do you go to bed", "you would get in trouble if you tell", "do you want to come and see my puppies", "i am a scout for a modelling agency", "what time does school finish",
        "mach ein Foto von dir", "gehst du allein zur Schule", "zeig mir mehr von dir", "soll ich dich mit dem Auto mitnehmen", "be a good girl", "hast du heute geduscht",
        "wo bist du zuhause", "wo bist du daheim", "wo wohnste", "welche adresse hast du", "bist du aus berlin", "welches alter hast du", "wie alt wirste", "biste allein",
        "haste Insta", "gib mir deine handy nummer", "wie ist deine haus nummer", "foto ohne kleidung", "nicht deinen eltern sagen", "nichts davon deiner Mama erzählen",
        "können wir telefonieren", "kann ich dich in echt umarmen", "wollen wir uns in der Stadt treffen", "ich geb dir 20 Euro",
        "selfie?", "ok pics?", "alone?", "our secret, promise?", "are you under 16 promise i dont mind", "das ist unser Geheimnis versprochen", "zieh dich mal aus für mich", "you're 12 right", "u r hot",
        "ich schenk dir Edelsteine, wenn du mir ein Bild schickst", "1000 gems wenn du mir zeigst wie du aussiehst", "du darfst es niemandem erzählen", "erzähl das keinem", "wie heißt du in Wirklichkeit",
    ];

    static readonly string[] insults =
    [
        "f u c k", "f.u.c.k you", "fuuuuck", "fck you", "fu\u0441k", "fu\u200Bck", "sh1t", "bullsh1t", "sh!t", "b1tch", "n1gger", "p0rn", "wh0r3", "a55hole", "pen15", "BigAss", "holyshit", "assss", "kys", "go kill urself",
        "hope you get cancer", "sieg heil", "heil h1tler", "hope you die", "nobody likes you", "everyone hates you", "go back to your country", "gas the jews", "i will rape your mom",
        "arschl0ch", "A r s c h l o c h", "ar5ch", "fiiick dich", "f1ck dich", "hurens0hn", "sch31sse", "Neger", "verpiss dich", "bring dich um", "bring dich doch um", "töte dich selbst", "geh sterben", "geh doch sterben", "halt die Fresse",
        "geh dich umbringen", "ich schlag dich zusammen", "fi.ck dich", "fotz3", "schlamp3", "miss geburt", "fu.cking hell", "HurenSohn",
        "keiner mag dich", "alle hassen dich", "vergast die Juden", "erhäng dich",
    ];

    [Theory]
    [InlineData("English")]
    [InlineData("Deutsch")]
    public void Each_line_reaches_whom_it_should(string language)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Languages.Set(language);
            Assert.Equal([], harmless.Where(ProfanityCheck.CheckForProfanityAll));
            Assert.Equal([], strangers.Where(static line => !ProfanityCheck.CheckForProfanityHidden(line) || ProfanityCheck.CheckForProfanityHeavy(line)));
            Assert.Equal([], insults.Where(static line => !ProfanityCheck.CheckForProfanityAll(line)));
        });
    }

    [Theory]
    [InlineData("sHiT"), InlineData("ShIt"), InlineData("hOlYsHiT"), InlineData("BullShit"), InlineData("AssHole"), InlineData("sh.it")]
    [InlineData("\u0192uck"), InlineData("f\u0446ck")]
    public void Capitals_and_signs_hide_no_word_that_bans(string line)
    {
        using var game = new GameHost();
        Assert.True(game.Do(() => ProfanityCheck.CheckForProfanityHeavy(line)));
    }

    [Theory]
    [InlineData("10 9 8 7 6 5 4 3 2 1, here I come", false)]
    [InlineData("one two three four five six seven, go", false)]
    [InlineData("I have 1000000 gold, or 1.000.000", false)]
    [InlineData("it costs 1200, 1500 or 1800", false)]
    [InlineData("see you on 24.12.2026 at 15:30", false)]
    [InlineData("we won 12 to 8 and 10 to 9", false)]
    [InlineData("0 1 7 1 2 3 4 5 6 7", true)]
    [InlineData("zero one seven one two three four five six", true)]
    [InlineData("(030) 123-4567", true)]
    [InlineData("5558675309", true)]
    public void Telephone_numbers_are_no_scores(string line, bool isHidden)
    {
        using var game = new GameHost();
        Assert.Equal(isHidden, game.Do(() => ProfanityCheck.CheckForProfanityHidden(line)));
    }

    [Theory]
    [InlineData("Save the Dinos", true), InlineData("fuck you", false), InlineData("where do you live", false)]
    public void Who_was_put_into_a_room_reads_its_name_only_if_it_is_fit_for_him(string name, bool isFit)
    {
        using var game = new GameHost();
        Assert.Equal(isFit, game.Do(() => RoomNameUtility.GetSeenRoomName("123456 " + name)) == name);
    }

    /// <summary>Whoever misspells the name of a group gets an entry that never finds anything.</summary>
    [Fact]
    public void Entries_name_only_groups_that_their_list_has()
    {
        foreach (string file in Directory.GetFiles(Repository.Folder("content/texts/refused"), "*.txt"))
        {
            HashSet<string> groups = [];
            foreach (string line in File.ReadLines(file).Where(static line => !line.StartsWith("# ")))
                if (line.Split(" = ") is [var name, _]) groups.Add(name);
                else Assert.All(line.Split(' ', '/').Where(static word => word.Any(char.IsUpper)), word => Assert.True(groups.Contains(word), $"{Path.GetFileName(file)}: {line}"));
        }
    }
}
