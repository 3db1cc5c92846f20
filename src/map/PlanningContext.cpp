#include "map/PlanningContext.h"

#include "map/SearchScratch.h"
#include "objects/BaseUnit.h"

PlanningContext::PlanningContext() = default;
PlanningContext::~PlanningContext() = default;

PlanningContext& PlanningContext::BindOwn() {
    thread_local PlanningContext own;
    s_Current = &own;
    return own;
}

void PlanningContext::AddTempUnit(BaseUnit& unit) { m_Placements.push_back({unit.GetRowCol(), &unit}); }

void PlanningContext::Predict(const BaseUnit& unit, int health, int morale) {
    std::erase_if(m_Predictions, [&](const Prediction& prediction) { return prediction.Unit == &unit; });
    m_Predictions.push_back({&unit, health, morale});
}

SearchScratch& PlanningContext::Scratch() {
    if (!m_Scratch) m_Scratch = std::make_unique<SearchScratch>();
    return *m_Scratch;
}
