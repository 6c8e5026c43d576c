namespace PexloGames.Tests;

public sealed class AbilityTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    GameHost Game => arena.Game;

    /// <summary>Two wild ones face to face; the first can do what is asked for.</summary>
    (BattleEntity One, BattleEntity Other) Face(string ability, int level, float distance = 5)
    {
        Game.Do(() =>
        {
            var kind = Assets.Load<DinoClass>("DinoClasses/Horned")!;
            var template = Assets.Template("Abilities/" + ability)!;
            if (template.Get<Talent>() is null) kind.spell1 = template;
            else kind.talent1 = template;
        });
        var one = arena.Put("TriceratopsA", 1, default);
        var other = arena.Put("StegosaurusA", 1, new(0, 0, distance), 180);
        Game.Do(() =>
        {
            one.Stamina = 1;
            foreach (var known in one.AllAbilities()) known.BaseLevel = known.GetType().Name == ability ? level : 0;
            foreach (var second in one.Talents.Skip(1)) second.BaseLevel = 0; // its class may know the same talent
        });
        return (one, other);
    }

    [Theory]
    [InlineData("Ravage", 1, 675, Buff.Slow)]
    [InlineData("Rupture", 1, 675, Buff.Slow)]
    [InlineData("HammerTail", 1, 575, Buff.Stun)]
    [InlineData("Fissure", 1, 525, Buff.Stun)]
    [InlineData("DragonFlame", 1, 675, Buff.None)]
    [InlineData("FlameBreath", 1, 675, Buff.None)]
    [InlineData("Toss", 1, 330, Buff.Stun)]
    public void A_spell_hits_once_and_is_over(string spell, int level, float damage, Buff buff)
    {
        var (one, other) = Face(spell, level);
        float before = other.GetHP();
        bool could = Game.Do(() =>
        {
            bool can = one.CanUseAbility(one.Spells[0]);
            one.UseAbility(one.Spells[0], other);
            return can && !one.CanUseAbility(one.Spells[0]);
        });
        bool had = buff == Buff.None;
        for (int i = 0; i < 60; i++)
        {
            if (i % 10 == 9) Game.Do(one.Dino!.PlayRoar); // as wild ones do at whoever else is there
            Game.Run(0.1f);
            had |= other.HasBuff(buff);
        }
        Assert.Equal((true, true, damage, false), (could, had, before - other.GetHP(), one.IsProcessingAbility));
        Assert.Equal(0, other.Object.Position.Y, 0.1f);
    }

    [Fact]
    public void A_spell_spares_one_that_waits_until_all_is_said()
    {
        var (one, other) = Face("HammerTail", 1);
        float before = other.GetHP();
        Game.Do(() =>
        {
            other.Dino!.AI!.IsUnannounced = true;
            one.UseAbility(one.Spells[0], other);
        });
        Game.Run(3);
        Assert.Equal((before, false), (other.GetHP(), one.IsProcessingAbility));
    }

    [Theory]
    [InlineData("Cripple", 0.14f)]
    [InlineData("Horns", 0.14f)]
    [InlineData("CrushingJaws", 0.3f)]
    public void A_lucky_blow_hurts_more(string talent, float more)
    {
        var (one, other) = Face(talent, 1);
        Assert.Equal(Strike(1), Strike(0) + MathF.Round(more * (int)one.CurrentStats.BaseDamage));

        // The luck of a blow counts from the name of the talent on.
        float Strike(int share)
        {
            int name = one.Talents[0].GetType().FullName!.Sum(letter => letter), lucky = (99 - name % 99) % 99;
            float before = other.GetHP();
            Game.Do(() => one.CastBasicAttack(other, new(0, 0, share == 1 ? lucky : (lucky + 50) % 99, false)));
            Game.Run(2.5f);
            return before - other.GetHP();
        }
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(8, 0, false)]
    [InlineData(0, 12, false)]
    public void A_wild_one_does_not_bite_who_has_got_away_before_the_blow_falls(float aside, float up, bool isHit)
    {
        var (one, other) = Face("Horns", 1);
        float before = other.GetHP();
        Game.Do(() => one.CastBasicAttack(other, new(0, 0, 0, false)));
        Game.Run(0.2f);
        Game.Do(() => other.Object.Position += new Vector3(aside, up, 0));
        Game.Run(1);
        Assert.Equal(isHit, other.GetHP() < before);
    }

    [Fact]
    public void A_heavy_blow_holds_both_for_a_moment_and_nobody_longer()
    {
        var (one, other) = Face("Horns", 1);
        Game.Do(() => one.CastBasicAttack(other, new(0, 1, 0, true)));
        Assert.True(Game.Player.RunUntil(() => one.Animator!.speed == 0 && other.Animator!.speed == 0, 3));
        Game.Run(0.1f);
        Assert.Equal((1, 1), (one.Animator!.speed, other.Animator!.speed));
    }

    /// <summary>A blow with or without luck for that talent, and what it has cost the two. Both are hurt before, so that healing shows.</summary>
    (float Striker, float Struck) Blow(BattleEntity striker, BattleEntity struck, Talent talent, bool isLucky)
    {
        int lucky = (99 - talent.GetType().FullName!.Sum(letter => letter) % 99) % 99;
        Game.Do(() =>
        {
            striker.SetHP(400);
            struck.SetHP(400);
            striker.CastBasicAttack(struck, new(0, 0, isLucky ? lucky : (lucky + 50) % 99, false));
        });
        Assert.True(Game.Player.RunUntil(() => struck.GetHP() != 400, 3));
        Game.Frames(2);
        return (400 - striker.GetHP(), 400 - struck.GetHP());
    }

    // What each of the two loses is in shares of a plain blow.
    [Theory]
    [InlineData("Bash", true, true, 0, 1, 0, true)]
    [InlineData("Bash", true, false, 0, 1, 0, false)]
    [InlineData("Feast", true, false, -0.16f, 1, 0, false)]
    [InlineData("SonicBoom", true, true, 0, 1, 40, false)]
    [InlineData("SonicBoom", true, false, 0, 1, 0, false)]
    [InlineData("Shield", false, false, 0, 0.84f, 0, false)]
    [InlineData("SpikedCarapace", false, true, 0.2f, 0.8f, 0, false)]
    [InlineData("SpikedCarapace", false, false, 0, 1, 0, false)]
    public void A_talent_changes_a_blow(string talent, bool ownerStrikes, bool isLucky, float strikerLoses, float struckLoses, float more, bool stuns)
    {
        var (one, other) = Face(talent, 2);
        var (striker, struck) = ownerStrikes ? (one, other) : (other, one);
        float plain = striker.CurrentStats.BaseDamage;
        var lost = Blow(striker, struck, one.Talents[0], isLucky);
        Assert.Equal(strikerLoses * plain, lost.Striker, 0.51f);
        Assert.Equal(struckLoses * plain + more, lost.Struck, 0.51f);
        Assert.Equal(stuns, struck.Stunned);
    }

    [Fact]
    public void A_shield_does_not_help_from_behind()
    {
        var (one, other) = Face("Shield", 2, distance: -5);
        Assert.Equal(other.CurrentStats.BaseDamage, Blow(other, one, one.Talents[0], false).Struck);
    }

    [Theory]
    [InlineData("Haste", 5, Buff.Haste, 10, 0, 0)]
    [InlineData("Stampede", 5, Buff.Haste, 10, 0, 0)]
    [InlineData("Intimidation", 9, Buff.Fear, 0, 3, 0)]
    [InlineData("Intimidation", 11, Buff.Fear, 0, 0, 0)]
    [InlineData("Nurture", 5, Buff.Haste, 0, 0, 0.05f)]
    public void A_talent_works_every_ten_seconds(string talent, float distance, Buff buff, float ownSeconds, float enemysSeconds, float healedShare)
    {
        var (one, other) = Face(talent, 2, distance);
        Game.Run(9.9f);
        Game.Do(() =>
        {
            one.SetHP(100);
            other.SetHP(100);
        });
        Game.Run(0.2f);
        Assert.Equal((ownSeconds, enemysSeconds), (MathF.Round(one.BuffTimeRemaining(buff)), MathF.Round(other.BuffTimeRemaining(buff))));
        Assert.Equal((100 + MathF.Round(healedShare * one.GetMaxHP()), 100), (one.GetHP(), other.GetHP()));
    }

    [Theory]
    [InlineData(0.8f, 0.12f, false)]
    [InlineData(0.5f, 0.3f, true)]
    [InlineData(0.5f, 0.3f, true, true)]
    public void Thirst_grows_with_the_wounds_of_the_enemy(float health, float more, bool hastens, bool falls = false)
    {
        var (one, other) = Face("Thirst", 2);
        Game.Do(() => other.SetHP(health * other.GetMaxHP()));
        Game.Run(1.2f);
        Assert.Equal(hastens, one.HasBuff(Buff.Haste));

        float before = other.GetHP();
        Game.Do(() => one.CastBasicAttack(other, new(0, 0, 0, false)));
        Assert.True(Game.Player.RunUntil(() => other.GetHP() < before, 3));
        Assert.Equal((1 + more) * one.CurrentStats.BaseDamage, before - other.GetHP(), 0.51f);

        bool Glows() => one.RigPoint(Point.Center).Children.Any(static thing => thing.ActiveSelf && thing.GetBelow<ParticleSystem>() is not null);
        Assert.Equal(hastens, Game.Do(Glows));
        Game.Do(() =>
        {
            if (falls) one.ApplyDamage(other, 1e6f);
            else one.Talents.OfType<Thirst>().Single(static thirst => thirst.Level > 0).ResetLevel();
        });
        Game.Run(1.2f);
        Assert.False(Game.Do(Glows));
    }

    [Fact]
    public void The_stunned_stay_blue_through_a_blow_and_no_longer_than_the_stun()
    {
        var (one, other) = Face("Ravage", 0);
        Game.Frames(2);
        Game.Do(() =>
        {
            other.ApplyBuff(Buff.Stun, 1);
            other.ApplyDamage(one, 10);
        });
        Game.Run(0.6f);
        Assert.True(IsFlooded());
        Game.Run(0.6f);
        Assert.False(IsFlooded());

        bool IsFlooded() => Game.Do(() => other.Dino!.dinoMeshRenderer!.Material.HasKeyword("_FLOODFILL_ON"));
    }

    [Theory]
    [InlineData(0, false, 1)]
    [InlineData(1, true, 4)]
    public void A_blow_lands_when_its_animation_says(int animation, bool isHeavy, float times)
    {
        var (one, other) = Face("Ravage", 0);
        float before = other.GetHP();
        Game.Do(() => one.CastBasicAttack(other, new(0, animation, 0, isHeavy)));
        Assert.Equal(isHeavy ? 0.5f : 0.95f, one.Stamina);
        Game.Run(0.2f);
        Assert.Equal((before, true, false), (other.GetHP(), one.IsProcessingAbility, one.CanUseAbility(one.BasicAttack!)));
        Game.Run(3);
        Assert.Equal((before - times * one.CurrentStats.BaseDamage, false), (other.GetHP(), one.IsProcessingAbility));
    }

    [Theory]
    [InlineData("Ravage", true)]
    [InlineData("Ravage", false)]
    [InlineData("", true)]
    [InlineData("", false)]
    public void Who_is_thrown_or_hidden_in_the_moment_of_his_blow_can_strike_again(string spell, bool isThrown)
    {
        var (one, other) = Face("Ravage", 1);
        Game.Frames(2);
        Game.Do(() =>
        {
            one.UseAbility(spell == "" ? one.BasicAttack! : one.Spells[0], other);
            if (isThrown) one.ApplyBuff(Buff.FreezeCasting, 1);
            else one.Object.ActiveSelf = false;
        });
        Game.Frames(2);
        Game.Do(() => one.Object.ActiveSelf = true);
        Game.Run(3);
        Assert.False(one.IsProcessingAbility);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_the_spell_of_somebody_hidden_leaves_in_the_world_is_hidden_too(bool isHidden)
    {
        var (one, other) = Face("Fissure", 1);
        Game.Do(() =>
        {
            if (isHidden) one.Object.SetLayer((int)Layers.Invisible, effectChildren: true);
            one.UseAbility(one.Spells[0], other);
        });
        Assert.True(Game.Player.RunUntil(() => Cleft() is not null, 3));
        Assert.Equal(isHidden, Game.Do(() => Cleft()!.IsHidden));

        static SceneObject? Cleft() => Scenes.All.SelectMany(static scene => scene.Roots).FirstOrDefault(static root => root.Name == "Fissure");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void News_of_the_next_blow_may_come_before_the_last_one_is_over(bool isSpell)
    {
        var (one, other) = Face("Ravage", 1);
        Game.Frames(2);
        Strike();
        Game.Run(0.3f);
        float before = other.GetHP();
        if (isSpell) Game.Do(() => one.CastAbility(other, new(0, 0, true)));
        else Strike();
        Game.Run(4);
        Assert.Equal((true, false), (other.GetHP() < before, one.IsProcessingAbility));

        void Strike()
        {
            float whole = other.GetHP();
            Game.Do(() => one.CastBasicAttack(other, new(0, 0, 0, false)));
            Assert.True(Game.Player.RunUntil(() => other.GetHP() < whole, 3));
        }
    }

    [Fact]
    public void Thorns_hurt_the_attacker_while_the_owner_can_strike_back()
    {
        var (one, other) = Face("WallOfThorns", 1);
        var (mine, his) = (one.GetHP(), other.GetHP());
        Game.Do(() =>
        {
            one.UseAbility(one.Spells[0], one);
            one.ApplyDamage(other, 100);
            one.UseBasicAttack(other);
        });
        Game.Frames(2);
        Assert.Equal((mine - 45, his - 55), (one.GetHP(), other.GetHP()));
        Game.Run(3);
        Assert.IsType<WallOfThorns>(one.CurrentSpell);
        Assert.True(other.GetHP() < his - 55);
        Game.Run(3.2f);
        Assert.Null(one.CurrentSpell);
    }

    [Fact]
    public void Charging_hurts_once_and_as_soon_as_the_horns_touch()
    {
        var (one, other) = Face("Charge", 1, 14);
        float before = other.GetHP(), apart = 0;
        Game.Do(() => one.UseAbility(one.Spells[0], one));
        for (int i = 0; i < 90; i++)
        {
            Game.Do(() => one.Position += new Vector3(0, 0, 0.2f));
            Game.Frames(1);
            if (apart == 0 && other.GetHP() < before) apart = Vector3.Distance(one.Position, other.Position);
        }
        Assert.InRange(apart, 4, 9);
        Assert.Equal((475, true), (before - other.GetHP(), other.HasBuff(Buff.Slow)));
    }

    [Theory]
    [InlineData("Charge")]
    [InlineData("Zeal")]
    [InlineData("WallOfThorns")]
    public void Who_falls_in_the_middle_of_a_spell_keeps_no_sign_of_it(string spell)
    {
        var (one, other) = Face(spell, 5);
        var before = Game.Do(Signs);
        Game.Do(() => one.UseAbility(one.Spells[0], one));
        Game.Frames(2);
        Assert.NotEqual(before, Game.Do(Signs));
        Game.Do(() => one.ApplyDamage(other, 1e6f));
        Game.Frames(3);
        Assert.Equal(before, Game.Do(Signs));

        int Signs() => one.Object.GetAllBelow<ParticleSystem>().Count(static system => system.Object.IsActive);
    }

    [Fact]
    public void Who_charges_past_an_invincible_one_hits_the_next()
    {
        var (one, protector) = Face("Charge", 1, 4);
        var next = arena.Put("StegosaurusA", 1, new(2, 0, 6));
        float before = next.GetHP();
        Game.Do(() =>
        {
            protector.ApplyBuff(Buff.Invincibility, 6);
            one.UseAbility(one.Spells[0], one);
        });
        for (int i = 0; i < 30; i++)
        {
            Game.Do(() => one.Position += new Vector3(0, 0, 0.2f));
            Game.Frames(1);
        }
        Assert.Equal(475, before - next.GetHP());
    }

    [Fact]
    public void A_giant_that_is_thrown_at_another_is_hurt_too()
    {
        var (one, _) = Face("Toss", 1);
        var (thrown, struck) = (arena.Put("BrontosaurusA", 1, new(12, 0, 2)), arena.Put("BrontosaurusA", 1, new(0, 0, 26)));
        Game.Do(() => one.UseAbility(one.Spells[0], thrown));
        Game.Run(2.5f);
        Assert.True(thrown.Stunned && thrown.GetHP() < thrown.GetMaxHP());
    }

    [Fact]
    public void The_thrown_one_comes_down_against_the_nearest_living_enemy_ahead()
    {
        var (one, thrown) = Face("Toss", 1);
        var (far, near, behind, dead) = (Put(0, 28), Put(0, 18), Put(0, -3), Put(3, 9));
        Game.Do(() =>
        {
            dead.ApplyDamage(one, 1e6f);
            one.UseAbility(one.Spells[0], thrown);
        });
        Game.Run(2.5f);
        Assert.Equal((true, true, false, false), (thrown.Stunned, near.Stunned, far.Stunned, behind.Stunned));
        Assert.InRange(Vector3.Distance(thrown.Position, near.Position), 3, 6);

        BattleEntity Put(float x, float z) => arena.Put("VelociraptorA", 1, new(x, 0, z));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_stays_in_the_air_when_the_thrower_is_gone(bool dies)
    {
        var (one, thrown) = Face("Toss", 1);
        Game.Do(() => one.UseAbility(one.Spells[0], thrown));
        Assert.True(Game.Player.RunUntil(() => thrown.Position.Y > 3, 3));
        Game.Do(() =>
        {
            if (dies) one.ApplyDamage(thrown, 1e6f);
            else Objects.Destroy(one.Object);
        });
        Game.Frames(3);
        Assert.Equal((0, true), (thrown.Position.Y, thrown.Object.Get<Collider>()!.Enabled));
        Assert.InRange(thrown.Object.Up.Y, 0.99f, 1);
    }

    [Theory]
    [InlineData(0.3f), InlineData(0.8f), InlineData(1.3f)]
    public void Whoever_is_thrown_by_two_takes_both_blows_and_stands_on_the_ground_again(float secondsBetween)
    {
        var (one, thrown) = Face("Toss", 1);
        var two = arena.Put("TriceratopsA", 1, new(8, 0, 0));
        Game.Do(() =>
        {
            two.Spells[0].BaseLevel = 1;
            one.UseAbility(one.Spells[0], thrown);
        });
        Game.Run(secondsBetween);
        Game.Do(() => two.UseAbility(two.Spells[0], thrown));
        Game.Run(4);
        Assert.Equal((0, true, 660), (thrown.Position.Y, thrown.Object.Get<Collider>()!.Enabled, thrown.GetMaxHP() - thrown.GetHP()));
        Assert.InRange(thrown.Object.Up.Y, 0.99f, 1);
    }

    [Theory]
    [InlineData("TriceratopsA")]
    [InlineData("AnkylosaurusA")]
    [InlineData("BrontosaurusA")]
    [InlineData("Trex")]
    [InlineData("VelociraptorA")]
    [InlineData("Mosasaurus")]
    public void The_tail_is_ahead_when_its_blow_lands_and_the_one_it_meets_lights_up(string kind)
    {
        var (one, other) = (arena.Put(kind, 1, default), arena.Put("StegosaurusA", 1, new(0, 0, 5), 180));
        Game.Frames(2);
        Game.Do(() => one.CastBasicAttack(other, new(0, BasicAttack.tailWhip, 0, false)));
        Assert.True(Game.Player.RunUntil(() => other.GetHP() < other.GetMaxHP(), 3));

        var tip = Game.Do(() => one.RigPoint(Point.TailTip).Position);
        Assert.True(tip.Z > MathF.Abs(tip.X), $"The tip is at {tip}");
        Assert.True(IsLit());
        Game.Run(0.5f);
        Assert.False(IsLit());

        bool IsLit() => Game.Do(() => other.Dino!.dinoMeshRenderer!.Material.HasKeyword("_FLOODFILL_ON"));
    }

    [Fact]
    public void Every_dinosaur_knows_what_its_class_knows()
    {
        Game.Do(() =>
        {
            foreach (var kind in Assets.LoadAll<CharacterData>("species"))
            {
                var fighter = arena.Put(kind.AssetName[(kind.AssetName.LastIndexOf('/') + 1)..], 30, new(0, 0, 100 * kind.ID));
                Assert.IsType<Block>(fighter.Spells[2]);
                Assert.True(fighter.Spells[1].IsSuper);
                foreach (var ability in fighter.AllAbilities())
                {
                    Assert.True(Sprite.Exists(ability.icon), ability.icon);
                    Assert.Contains("Next Level:\n", ability is Block ? "Next Level:\n" : ability.GetDescription());
                }
            }
        });
    }

    [Fact]
    public void Fighting_makes_no_garbage_between_the_blows()
    {
        var (one, other) = Face("Ravage", 0);
        Game.Run(1);
        Game.Do(() =>
        {
            one.UseBasicAttack(other);
            other.UseBasicAttack(one);
        });
        Game.Run(1.2f);
        Assert.Equal(0, Game.Allocates(() => Game.Frames(3)));
        Assert.True(one.IsProcessingAbility);
    }

    [Fact]
    public void Points_are_free_until_they_are_spent()
    {
        var (one, _) = Face("Ravage", 0);
        Game.Do(() =>
        {
            var spell = one.Spells[0];
            var super = one.Spells[1];
            var talent = one.Talents[1];
            Assert.Equal((6, 10, 0), (spell.RequiredUnitLevelToIncrease(), super.RequiredUnitLevelToIncrease(), talent.RequiredUnitLevelToIncrease()));
            talent.LevelUp();
            Assert.Equal((0, 2, false), (one.AbilityPoints, talent.RequiredUnitLevelToIncrease(), talent.CanLevelUp(one)));
            one.ResetAbilities();
            Assert.Equal((1, 0), (one.AbilityPoints, talent.Level));
        });
    }

    [Fact]
    public void Players_tell_each_other_of_attacks_in_a_few_bytes()
    {
        Assert.Equal("E90300802A01", Convert.ToHexString(new BasicAttackPacket(1001, 1, 42, true).Pack()));
        Assert.Equal("E903000005", Convert.ToHexString(new AbilityPacket(1001, 2, true).Pack()));
        Assert.Equal("E903008002", Convert.ToHexString(new AbilityPacket(1001, 5, false).Pack()));
        Assert.Equal(new BasicAttackPacket(1001, 1, 42, true), BasicAttackPacket.Read(Convert.FromHexString("E90300802A01")));
        Assert.Equal(new AbilityPacket(1001, 5, false), AbilityPacket.Read(Convert.FromHexString("E903008002")));
        Assert.Null(BasicAttackPacket.Read([1, 2, 3]));
    }
}
