/*
 * Adds the buffs of game events and of some passive spells. The events header is included for the
 * values of GAME_EVENT, which ConfigBuff.h declares without them. Numbered rows such as
 * WizardDrug_1 to WizardDrug_4 are types of their own, so nothing in the table keeps a carrier
 * from holding several, and their amounts then add up.
 */
#include "buffs/rows/BuffRow.h"
#include "events/GameControlGameEvent.h"

// clang-format off
void ConfigBuff::InitialListEvent() {
    using enum BUFF_EFFECT;
    using enum GAME_ATTRIBUTE;

    // All amounts in this function are plain numbers, so the buff's level does not matter to them,
    // only its stacks.
    Positive(BUFF_TYPE::DarknessPower, 999).From(GAME_EVENT::DarknessPower).CantClean().Changes(Health, 600)
        .Changes(RateDamageSend, 25).Changes(RateDamageGet, -25).Changes(RateCrit, 25).Changes(RateCritDamage, 50)
        .Changes(AttackTime, 1);
    Positive(BUFF_TYPE::DragonGold, 999).From(GAME_EVENT::DragonGold).CantClean().Changes(AttackTime, 2)
        .Changes(CoolDownReduce, 1).Changes(RateCrit, 25).Changes(RateCritDamage, 100);
    // With 10 ticks this is not a lasting buff, unlike the two rows above, although it can't be
    // cleaned either.
    Positive(BUFF_TYPE::DragonEgg, 10).From(GAME_EVENT::DragonEgg).CantClean().Changes(RateDamageSend, 25);
    // The four HeroAttribute rows stack to 99, so HeroAttribute_3 can reach 99 * 20 = 1980 Health.
    Positive(BUFF_TYPE::HeroAttribute_1, 999, 99).From(GAME_EVENT::HeroAttribute).CantClean().Changes(Attack, 4);
    Positive(BUFF_TYPE::HeroAttribute_2, 999, 99).From(GAME_EVENT::HeroAttribute).CantClean()
        .Changes({DefendMelee, DefendRange}, 4);
    Positive(BUFF_TYPE::HeroAttribute_3, 999, 99).From(GAME_EVENT::HeroAttribute).CantClean().Changes(Health, 20);
    Positive(BUFF_TYPE::HeroAttribute_4, 999, 99).From(GAME_EVENT::HeroAttribute).CantClean().Changes(Regenaration, 10)
        .Changes(MoraleReg, 5);
    // The three strikes differ in strength alone; the first two held together make -80.
    Negative(BUFF_TYPE::CraftsmanStrike_1, 3).From(GAME_EVENT::CraftsmanStrike).Changes(GlobalRateHammer, -30);
    Negative(BUFF_TYPE::CraftsmanStrike_2, 3).From(GAME_EVENT::CraftsmanStrike).Changes(GlobalRateHammer, -50);
    Negative(BUFF_TYPE::CraftsmanStrike_3, 3).From(GAME_EVENT::CraftsmanStrike).Changes(GlobalRateHammer, -70);
    // Lasting does not imply CantClean: the flag has to be written, and is left false here.
    Positive(BUFF_TYPE::WizardDie, 999).From(GAME_EVENT::WizardDie).Changes(ManaReg, 15);
    // The four drugs share the same -30 on Health and RateHealGet and differ in the rest.
    Positive(BUFF_TYPE::WizardDrug_1, 5).From(GAME_EVENT::WizardDrug).Changes({Health, RateHealGet}, -30)
        .Changes(RateDamageSend, 25).Changes(RateDamageGet, -25);
    Positive(BUFF_TYPE::WizardDrug_2, 5).From(GAME_EVENT::WizardDrug).Changes({Health, RateHealGet}, -30)
        .Changes(RateCrit, 25).Changes(RateCritDamage, 50);
    Positive(BUFF_TYPE::WizardDrug_3, 5).From(GAME_EVENT::WizardDrug).Changes({Health, RateHealGet}, -30)
        .Changes(RateDamageSend, 20).Changes(RateIncreaseSkill, 40);
    Positive(BUFF_TYPE::WizardDrug_4, 5).From(GAME_EVENT::WizardDrug).Changes({Health, RateHealGet}, -30)
        .Changes(RateDamageSend, 20).Changes(RateIncreaseAttack, 40);
    // One amount serves the whole list: Health, Regenaration and RateHealGet get -30 each.
    Negative(BUFF_TYPE::WizardCurse_1, 3).From(GAME_EVENT::WizardCurse)
        .Changes({Health, Regenaration, RateHealGet}, -30);
    Negative(BUFF_TYPE::WizardCurse_2, 3).From(GAME_EVENT::WizardCurse)
        .Changes({Health, Regenaration, RateHealGet}, -50);
    Negative(BUFF_TYPE::WizardCurse_3, 3).From(GAME_EVENT::WizardCurse)
        .Changes({Health, Regenaration, RateHealGet}, -70);
    Negative(BUFF_TYPE::NobeInflation, 6).From(GAME_EVENT::NobeInflation)
        .Changes({GlobalRateDownPriceBuildingProduction, GlobalRateDownPriceBuildingMilitary,
                  GlobalRateDownPriceUnitMelee, GlobalRateDownPriceUnitRange}, 100);
    Positive(BUFF_TYPE::SageGold_1, 999).From(GAME_EVENT::SageReform).Changes(GlobalRateGold, 10);
    Positive(BUFF_TYPE::SageGold_2, 999).From(GAME_EVENT::SageReform).Changes(GlobalRateGold, 25);
    Positive(BUFF_TYPE::SageHammer_1, 999).From(GAME_EVENT::SageForge).Changes(GlobalRateHammer, 10);
    Positive(BUFF_TYPE::SageHammer_2, 999).From(GAME_EVENT::SageForge).Changes(GlobalRateHammer, 25);
    Positive(BUFF_TYPE::SageKnowledge_1, 999).From(GAME_EVENT::SageEducation).Changes(GlobalRateKnowledge, 10);
    Positive(BUFF_TYPE::SageKnowledge_2, 999).From(GAME_EVENT::SageEducation).Changes(GlobalRateKnowledge, 25);
    Positive(BUFF_TYPE::SageBetray, 999).From(GAME_EVENT::SageBetray)
        .Changes({GlobalRateGold, GlobalRateKnowledge, GlobalRateHammer}, 15);
    // The second 999 is a real limit of stacks, unlike the first, which IsLasting reads as a code.
    Positive(BUFF_TYPE::ChosenOne, 999, 999).From(SPELL_PASSIVE::ChosenOne).CantClean()
        .Changes({Attack, RateCritDamage}, 1);
    // The Bool attributes go through the same sums as the rest: Add gives 1 and Remove takes 1
    // away.
    Positive(BUFF_TYPE::EventPunishOne, 999).From(GAME_EVENT::PunishOne).TicksAtTurnEnd().CantClean()
        .Marks({NoInvisible}).Changes(Health, 250).Changes({BoolUnstoppable, BoolShareVision}, 1);
    Positive(BUFF_TYPE::PunishOne, 999, 4).From(SPELL_PASSIVE::PunishOne).CantClean().Changes(AttackTime, 1);
    // Twice ChosenOne's amount per stack under the same limit, while PunishOneUp below keeps the
    // amount of PunishOne and doubles its limit from 4 to 8.
    Positive(BUFF_TYPE::ChosenOneUp, 999, 999).From(SPELL_PASSIVE::ChosenOneUp).CantClean()
        .Changes({Attack, RateCritDamage}, 2);
    Positive(BUFF_TYPE::PunishOneUp, 999, 8).From(SPELL_PASSIVE::PunishOneUp).CantClean().Changes(AttackTime, 1);
    Negative(BUFF_TYPE::OrderContract, 1).From(SPELL_PASSIVE::OrderContract).Marks({Stun});
}
// clang-format on
