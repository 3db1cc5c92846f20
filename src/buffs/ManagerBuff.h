#pragma once

#include <optional>
#include <vector>

#include "buffs/ConfigBuff.h"
#include "buffs/UnitGameBuff.h"
#include "engine/base/BaseSingleton.h"

class BaseMapObject;
struct ActionAttempt;

// Puts buffs on units, cities and players and takes them off again. It keeps nothing itself: a buff lives in its
// carrier's record, so it is saved and copied with the carrier.
class ManagerBuff : public BaseSingleton<ManagerBuff> {
public:
    const BuffConfig& GetInfo(BUFF_TYPE type) const { return m_Table.GetBuffConfig(type); }
    const BuffConfig& GetInfo(const UnitGameBuff& buff) const { return GetInfo(buff.BuffType); }
    int GetMaxTurn(BUFF_TYPE type) const { return GetInfo(type).Turn; }
    int GetMaxStack(BUFF_TYPE type) const { return GetInfo(type).Stack; }

    static UnitGameBuff Create(BUFF_TYPE type, int level, int stack, int turn, int playerIndex) {
        return {type, playerIndex, level, turn, stack};
    }

    // Cut toward zero once, after the stacks are counted in.
    static int GetBuffValue(BuffAmount amount, int level, int stack);

    // `before` is the record as it was; only the Update stage has one. The Turn stage may kill the carrier and change
    // its list, which is why `buff` is a copy.
    void OnBuffStage(UnitGameBuff buff, BaseMapObject& carrier, BUFF_EFFECT_STAGE stage,
                     const std::optional<UnitGameBuff>& before = {}) const;

    // The damage or healing of one tick. Only units take any.
    ActionAttempt GetAttempt(const UnitGameBuff& buff, const BaseMapObject& carrier) const;

    // Each effect once, in the order of first appearance, which decides a unit's tint.
    std::vector<BUFF_EFFECT> GetEffectList(const std::vector<UnitGameBuff>& buffs) const;

    // The move points that these buffs take away, as a number of 0 or less. The stages apply them to every carrier
    // alike and an unstoppable unit leaves them out when it is asked, so it may become or cease to be one at any time.
    int GetSlowing(const std::vector<UnitGameBuff>& buffs) const;

    // For a list from a file: drops unknown, repeated and spent buffs and brings the numbers of the rest into range.
    void Repair(std::vector<UnitGameBuff>& buffs) const;

private:
    const ConfigBuff& m_Table = ConfigBuff::Instance();
};
