namespace Shoalkin.Content;

/// <summary>The bodies that the player and its family can wear, in the order in which they are shown.</summary>
internal static class Skins
{
    public static void AddTo(SceneObject manager)
    {
        var sturdyHeart = new Talent { modifiers = [new("combatConfig/maxHealth", 10, ModChar.ValueType.PercFromSource)] };

        // Where a talent does the same, the look does more of it: whoever has learned that still gets something for its coins.
        Add(Heroes.Garibaldi, price: 0, level: 1, radius: 0.7f, sturdyHeart).isAcquiredByDefault = true;
        Add(Heroes.Anthias, price: 80, level: 3, radius: 0.65f, new CoinBuffTalent());
        Add(Heroes.Mandarin, price: 220, level: 6, radius: 0.65f, new StealthStunTalent { length = 1.6f });
        Add(Heroes.Lionfish, price: 200, level: 10, radius: 0.75f, new HitsForStunTalent { hitsForStun = 12 });
        Add(Heroes.Leopardshark, price: 280, level: 14, radius: 0.7f, new LowHpCritTalent { hpThrehsold = 40 });
        Add(Heroes.Sailfish, price: 450, level: 19, radius: 0.75f, new CritByFirstHitTalent { hits = 2 });
        Add(Heroes.Dragonfish, price: 900, level: 25, radius: 0.75f, new HitsForOneshotTalent());

        Skin Add(Species species, int price, int level, float radius, Talent talent)
        {
            var skin = manager.AddChild(species.Id);
            var body = new CreatureSkin(species);
            skin.Add(talent);
            return skin.Add(new Skin
            {
                price = price,
                unlockLevel = level,
                navAgentRadius = radius,
                model = new Template(species.Id, root =>
                {
                    body.Build(root);
                    Effects.AddShadow(root);
                }),
            });
        }
    }
}
