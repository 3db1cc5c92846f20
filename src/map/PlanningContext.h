#pragma once

#include <memory>
#include <vector>

#include "map/RowCol.h"

class BaseUnit;
struct SearchScratch;

// What somebody pretends while asking the rules a question: units that stand elsewhere, health and morale after a blow
// that has not been struck. The map and the units answer through the context of the asking thread, so forecasts and the
// computer player run the ordinary rule code and still write nothing that others can see.
//
//     PlanningContext plan;
//     PlanningContext::Scope scope(plan);
//     plan.AddTempUnit(copy);
class PlanningContext {
public:
    // Makes a context the current one of this thread until the scope ends.
    class Scope {
    public:
        explicit Scope(PlanningContext& context) : m_Outer(s_Current) { s_Current = &context; }
        ~Scope() { s_Current = m_Outer; }
        Scope(const Scope&) = delete;
        Scope& operator=(const Scope&) = delete;

    private:
        PlanningContext* m_Outer;
    };

    struct Prediction {
        const BaseUnit* Unit;
        int Health;
        int Morale;
    };

    PlanningContext();
    ~PlanningContext();

    // Outside every scope this is a context that the thread has to itself.
    static PlanningContext& Current() { return s_Current ? *s_Current : BindOwn(); }

    // The unit, usually a `UnitFaker`, seems to stand on the cell that it now names.
    void AddTempUnit(BaseUnit& unit);
    // The cell seems to hold no unit, unless a temporary one is put there.
    void AddTempUnitIgnore(RowCol cell) { m_Placements.push_back({cell, nullptr}); }
    void CleanAllTempUnit() { m_Placements.clear(); }
    // Who seems to stand on a cell on which `real` stands.
    BaseUnit* UnitOn(RowCol cell, BaseUnit* real) const {
        for (const Placement& placement : m_Placements) {
            if (placement.Cell != cell) continue;
            if (placement.Unit) return placement.Unit;
            real = nullptr;
        }
        return real;
    }

    void Predict(const BaseUnit& unit, int health, int morale);
    void ClearPredictions() { m_Predictions.clear(); }
    const Prediction* FindPrediction(const BaseUnit& unit) const {
        for (const Prediction& prediction : m_Predictions) {
            if (prediction.Unit == &unit) return &prediction;
        }
        return nullptr;
    }

    // The tables of the path and reach searches, made on first use; keep a context if you search often.
    SearchScratch& Scratch();

private:
    struct Placement {
        RowCol Cell;
        BaseUnit* Unit;  // none: the cell seems empty
    };

    static PlanningContext& BindOwn();

    static inline thread_local PlanningContext* s_Current = nullptr;

    std::vector<Placement> m_Placements;
    std::vector<Prediction> m_Predictions;
    std::unique_ptr<SearchScratch> m_Scratch;
};
