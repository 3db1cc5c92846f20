#pragma once

class ManagerSpellActive;
class ManagerSpellAttribute;
class ManagerSpellAura;
class ManagerSpellMagic;
class ManagerSpellPassive;
class ManagerSpellPassiveCity;
class ManagerSpellPassiveGlobal;

// Each family of spells lives in one file and adds its classes through one of these; its registry's constructor calls
// it. Every kind has a namespace, because some names are taken in two of them.

namespace active {
void RegisterCommon(ManagerSpellActive& registry);
void RegisterHuman(ManagerSpellActive& registry);
void RegisterUndead(ManagerSpellActive& registry);
void RegisterSteam(ManagerSpellActive& registry);
void RegisterWild(ManagerSpellActive& registry);
void RegisterDwarf(ManagerSpellActive& registry);
void RegisterNeutral(ManagerSpellActive& registry);
void RegisterDragons(ManagerSpellActive& registry);
void RegisterElements(ManagerSpellActive& registry);
void RegisterHeroes(ManagerSpellActive& registry);
void RegisterConjurer(ManagerSpellActive& registry);
}  // namespace active

namespace passive {
void RegisterHuman(ManagerSpellPassive& registry);
void RegisterUndead(ManagerSpellPassive& registry);
void RegisterSteam(ManagerSpellPassive& registry);
void RegisterWildAncient(ManagerSpellPassive& registry);
void RegisterWildAmbush(ManagerSpellPassive& registry);
void RegisterWild(ManagerSpellPassive& registry);
void RegisterDwarf(ManagerSpellPassive& registry);
void RegisterCreatures(ManagerSpellPassive& registry);
void RegisterDragons(ManagerSpellPassive& registry);
void RegisterHeroBoard(ManagerSpellPassive& registry);
void RegisterCommon(ManagerSpellPassive& registry);
void RegisterElements(ManagerSpellPassive& registry);
void RegisterNatureHeroes(ManagerSpellPassive& registry);
void RegisterEvents(ManagerSpellPassive& registry);
void RegisterWeapons(ManagerSpellPassive& registry);
void RegisterCharms(ManagerSpellPassive& registry);
void RegisterChallenges(ManagerSpellPassive& registry);
void RegisterCity(ManagerSpellPassiveCity& registry);
void RegisterGlobal(ManagerSpellPassiveGlobal& registry);
}  // namespace passive

namespace aura {
void RegisterUnits(ManagerSpellAura& registry);
void RegisterItems(ManagerSpellAura& registry);
void RegisterCities(ManagerSpellAura& registry);
void RegisterElements(ManagerSpellAura& registry);
}  // namespace aura

namespace attribute {
void RegisterTraits(ManagerSpellAttribute& registry);
}  // namespace attribute

namespace magic {
void RegisterHuman(ManagerSpellMagic& registry);
void RegisterUndead(ManagerSpellMagic& registry);
void RegisterSteam(ManagerSpellMagic& registry);
void RegisterWild(ManagerSpellMagic& registry);
void RegisterDwarf(ManagerSpellMagic& registry);
void RegisterGods(ManagerSpellMagic& registry);
}  // namespace magic
