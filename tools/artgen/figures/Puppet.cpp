#include "figures/Puppet.h"

namespace {

Motion WithBothEnds(Motion motion) {
    std::vector<Motion::Key>& keys = motion.Keys;
    if (keys.empty() || keys.front().Time > 0) keys.insert(keys.begin(), Motion::Key{});
    if (keys.back().Time < 1) {
        Motion::Key last = motion.IsLoop ? keys.front() : Motion::Key{};
        last.Time = 1;
        keys.push_back(last);
    }
    return motion;
}

// A grander version of a motion: in the light of the aura, and off the ground at its first key.
Motion Heightened(Motion motion, double leap) {
    for (size_t i = 1; i + 1 < motion.Keys.size(); ++i) {
        motion.Keys[i].Shown.push_back("aura");
        if (i == 1) motion.Keys[i].Values["root.y"] -= leap;
    }
    return motion;
}

}  // namespace

BoneValues::BoneValues(const Motion::Key& key, const std::string& bone) {
    const auto value = [&](const char* ending, double atRest) {
        const auto found = key.Values.find(bone + ending);
        return found == key.Values.end() ? atRest : found->second;
    };
    Turn = value("", 0);
    X = value(".x", 0);
    Y = value(".y", 0);
    Width = value(".w", 1);
    Height = value(".h", 1);
    Alpha = value(".a", 1);
}

Puppet::Puppet(const Book& book, const std::string& name, Settings overrides)
    : m_Book(book), m_Plan(book.Plans.at(book.GetDesign(name).Plan)), m_Choices(std::move(overrides)) {
    const Design& design = book.GetDesign(name);
    m_Choices.insert(design.Choices.begin(), design.Choices.end());
    for (const auto& [group, slots] : m_Plan.Groups) {
        if (!m_Choices.contains(group)) continue;
        for (const std::string& slot : slots) m_Choices.emplace(slot, m_Choices[group]);
    }
    for (const BodyPlan::Slot& slot : m_Plan.Slots) AddLayer(slot, design);

    for (const auto& [motionName, motion] : design.Motions) m_Motions[motionName] = WithBothEnds(motion);
    if (m_Motions.contains("attack")) {
        m_Motions.emplace("skill1", Heightened(m_Motions["attack"], 0));
        m_Motions.emplace("skill2", Heightened(m_Motions["attack"], 18));
    }
    if (m_Motions.contains("skill1")) m_Motions.emplace("skill3", Heightened(m_Motions["skill1"], 12));
}

void Puppet::AddLayer(const BodyPlan::Slot& slot, const Design& design) {
    if (!m_Plan.Bones.contains(slot.Bone)) throw std::runtime_error("slot " + slot.Name + ": no bone " + slot.Bone);
    Layer layer{slot.Name, slot.Bone, slot.Place, {}, {}, slot.IsHidden};
    layer.Parts = Split(m_Choices.contains(slot.Name) ? m_Choices[slot.Name] : slot.Parts, '+');
    std::erase(layer.Parts, "none");
    if (layer.Parts.empty()) return;

    for (const auto& [key, value] : m_Choices) {
        if (const auto [owner, colour] = SplitOnce(key, '.'); owner == slot.Name && !colour.empty()) {
            layer.Colours[colour] = value;
        }
    }
    if (const auto found = design.Moves.find(slot.Name); found != design.Moves.end()) {
        const Placement& move = found->second;
        Placement& place = layer.Place;
        place.At = {place.At.X + move.At.X, place.At.Y + move.At.Y};
        place.Turn += move.Turn;
        place.Size = {place.Size.X * move.Size.X, place.Size.Y * move.Size.Y};
    }
    m_Layers.push_back(std::move(layer));
}

const Puppet::Layer* Puppet::FindLayer(const std::string& slot) const {
    const auto found = std::ranges::find(m_Layers, slot, &Layer::Slot);
    return found == m_Layers.end() ? nullptr : &*found;
}

double Puppet::Number(const std::string& choice) const {
    return m_Choices.contains(choice) ? ToNumber(m_Choices.at(choice)) : 1;
}

bool Puppet::HangsOn(const std::string& bone, const std::string& ancestor) const {
    return bone == ancestor || (bone != "-" && HangsOn(m_Plan.Bones.at(bone).Parent, ancestor));
}

std::vector<size_t> Puppet::Order(const Motion::Key& key) const {
    std::vector<size_t> order;
    for (size_t i = 0; i < m_Layers.size(); ++i) {
        const auto isIn = [&](const Words& slots) { return std::ranges::count(slots, m_Layers[i].Slot) > 0; };
        if (!isIn(key.Hidden) && (!m_Layers[i].IsHidden || isIn(key.Shown))) order.push_back(i);
    }
    for (const std::string& pair : key.Behind) {
        const auto [back, front] = SplitOnce(pair, '/');
        const auto on = [this](const std::string& bone) {
            return [this, bone](size_t i) { return HangsOn(m_Layers[i].Bone, bone); };
        };
        const auto moved = std::stable_partition(order.begin(), order.end(), std::not_fn(on(back)));
        std::rotate(std::find_if(order.begin(), moved, on(front)), moved, order.end());
    }
    return order;
}

bool Puppet::ChangesWhenBeaten(const Layer& layer) const {
    const PartPainter painter(m_Book, NOBODY);
    return std::ranges::any_of(layer.Parts, [&](const std::string& part) { return painter.ChangesWhenBeaten(part); });
}

void Puppet::DrawLayer(Canvas& canvas, const Layer& layer, Colour player, bool isBeaten) const {
    const PartPainter painter =
        PartPainter(m_Book, player).Recoloured(m_Choices).Recoloured(layer.Place.Colours).Recoloured(layer.Colours);
    const auto sized = canvas.At({}, Size());
    const auto placed = canvas.At(layer.Place.At, layer.Place.Turn, layer.Place.Size);
    for (const std::string& part : layer.Parts) painter.Draw(canvas, part, isBeaten);
}

cairo_matrix_t Puppet::BoneMatrix(const std::string& bone, const Motion::Key& key) const {
    if (bone == "-") return {1, 0, 0, 1, 0, 0};
    const auto& [parent, pivot] = m_Plan.Bones.at(bone);
    const BoneValues values(key, bone);
    cairo_matrix_t matrix = BoneMatrix(parent, key);
    cairo_matrix_translate(&matrix, (pivot.X + values.X) * Size(), (pivot.Y + values.Y) * Size());
    cairo_matrix_rotate(&matrix, Radians(values.Turn));
    cairo_matrix_scale(&matrix, values.Width, values.Height);
    cairo_matrix_translate(&matrix, -pivot.X * Size(), -pivot.Y * Size());
    return matrix;
}

void Puppet::Draw(Canvas& canvas, Colour player) const { Draw(canvas, player, m_Motions.at("stand").Keys.front()); }

void Puppet::Draw(Canvas& canvas, Colour player, const Motion::Key& key) const {
    const auto drawLayers = [&] {
        for (const size_t i : Order(key)) {
            const auto posed = canvas.Transformed(BoneMatrix(m_Layers[i].Bone, key));
            DrawLayer(canvas, m_Layers[i], player, key.IsBeaten);
        }
    };
    if (Opacity() == 1) return drawLayers();
    canvas.Layer(Opacity(), drawLayers);
}

void Puppet::DrawShadow(Canvas& canvas) const {
    const double radius = m_Plan.ShadowRadius.value_or(0) * Size();
    if (radius > 0) canvas.Fill(Oval({4, 1}, radius + 2, radius * .32), Rgb(0x101c30, .34));
}

void Puppet::DrawFitted(Canvas& canvas, Colour player, Box box, double largestScale) const {
    const Box own = Canvas::Measure([&](Canvas& rough) { Draw(rough, player); }).Grown(-3);
    const double scale = std::min({largestScale, box.Width / own.Width, box.Height / own.Height});
    const auto placed =
        canvas.At({box.Middle().X - own.Middle().X * scale, box.Bottom() - own.Bottom() * scale}, scale);
    Draw(canvas, player);
}
