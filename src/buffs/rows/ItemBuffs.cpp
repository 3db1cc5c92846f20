/*
 * Registers buffs that come from items, so the rows name their source with FromItem and a string
 * instead of an enum value. The compiler can't tell a misspelt key from a correct one; in each row
 * the key is spelled like the buff type. Sizes are plain constants here, with no use of Growing or
 * Special.
 */
#include "buffs/rows/BuffRow.h"

// clang-format off
void ConfigBuff::InitialListItem() {
    using enum BUFF_EFFECT;
    using enum DAMAGE_TYPE;
    using enum GAME_ATTRIBUTE;

    Negative(BUFF_TYPE::SwordFire, 3, 3).FromItem("SwordFire").Marks({Fire}).Deals(40, Seige);
    // Five stacks of -5 add up to -25 damage taken.
    Positive(BUFF_TYPE::ShieldTurtle, 2, 5).FromItem("ShieldTurtle").Changes(RateDamageGet, -5);
    Negative(BUFF_TYPE::IceArmor, 2, 2).FromItem("IceArmor").Marks({Freeze}).Changes(MovePoint, -3);
    Negative(BUFF_TYPE::FireArmor, 2, 2).FromItem("FireArmor").Marks({Fire}).Deals(40, Seige);
    Positive(BUFF_TYPE::AngelStaff, 1).FromItem("AngelStaff").Changes(RateDamageGet, -60);
    // The three knife rows with a cap of 10 use small steps: at full stacks KnifeIce takes 10 move
    // points and KnifeCurse takes 40 from Attack and from each defence.
    Negative(BUFF_TYPE::KnifeIce, 2, 10).FromItem("KnifeIce").Marks({Freeze}).Changes(MovePoint, -1);
    Negative(BUFF_TYPE::KnifeFire, 2, 10).FromItem("KnifeFire").Marks({Fire}).Deals(20, Seige);
    Negative(BUFF_TYPE::KnifeCurse, 2, 10).FromItem("KnifeCurse").Changes({Attack, DefendMelee, DefendRange}, -4);
    Positive(BUFF_TYPE::InvisibleCloak, 1).FromItem("InvisibleCloak").Marks({Invisible});
    Negative(BUFF_TYPE::HammerOrder, 1).FromItem("HammerOrder").Marks({Stun});
    Negative(BUFF_TYPE::KnifeSilence, 1).FromItem("KnifeSilence").Marks({SilenceActive});
    Positive(BUFF_TYPE::SwordRapid, 1, 2).FromItem("SwordRapid").Changes(AttackTime, 1).Changes(MovePoint, 2);
    Negative(BUFF_TYPE::FlameStaff, 3, 99).FromItem("FlameStaff").Marks({Fire}).Deals(100, Magic);
    Negative(BUFF_TYPE::SwordBigFire, 5, 5).FromItem("SwordBigFire").Marks({Fire}).Deals(50, Seige);
    Negative(BUFF_TYPE::SwordBigIce, 5, 5).FromItem("SwordBigIce").Marks({Freeze}).Changes(MovePoint, -4);
    Negative(BUFF_TYPE::SwordBigPlague, 5, 5).FromItem("SwordBigPlague").Marks({Plague}).Changes(RateDamageGet, 15)
        .Deals(30, Magic);
    Positive(BUFF_TYPE::Flower, 3, 5).FromItem("Flower").Changes(RateCritDamage, 20);
    Negative(BUFF_TYPE::KnifePlague, 5, 10).FromItem("KnifePlague").Marks({Plague})
        .Changes({Regenaration, RateHealGet}, -10).Deals(25, Magic);
    // Two Changes calls are needed because the sizes differ; KnifePlague can list both attributes
    // in one call since they share -10.
    Negative(BUFF_TYPE::KnifeNoHeal, 2, 5).FromItem("KnifeNoHeal").Changes(Regenaration, -10).Changes(RateHealGet, -20);
    Negative(BUFF_TYPE::DemonEye, 2).FromItem("DemonEye").Marks({NoInvisible, SilencePassive})
        .Changes({DefendMelee, DefendRange}, -15).Changes({RateResistPhysic, RateResistMagic, RateResistSeige}, -25);
    Positive(BUFF_TYPE::RhinocerosHorn, 1, 2).FromItem("RhinocerosHorn").Changes(AttackTime, 1);
    Negative(BUFF_TYPE::CurseDoll, 5).FromItem("CurseDoll").Deals(50, Magic);
    // The only item row that calls TicksAtTurnEnd; ten stacks of 20 come to 200 on RateDamageSend.
    Positive(BUFF_TYPE::RevengeArmor, 1, 10).FromItem("RevengeArmor").TicksAtTurnEnd().Changes(RateDamageSend, 20);
}
// clang-format on
