#include "figures/Rig.h"

#include <optional>
#include <sstream>

namespace {

Vector2 ToVector(double x, double y) { return {static_cast<float>(x), static_cast<float>(y)}; }

std::ostream& operator<<(std::ostream& out, Vector2 vector) { return out << vector.x << ' ' << vector.y; }

void WriteAnimation(std::ostream& out, const FigureData::Animation& animation) {
    out << "anim " << animation.Name << ' ' << animation.Duration << '\n';
    for (const auto& [time, pieces] : animation.Showings) {
        out << "show " << time;
        for (const int piece : pieces) out << ' ' << piece;
        out << '\n';
    }
    for (const auto& [bone, keys] : animation.Tracks) {
        if (std::ranges::all_of(keys, [](const auto& key) { return key.Pose == FigureData::BonePose{}; })) continue;
        out << "track " << bone << '\n';
        for (const auto& [time, pose] : keys) {
            out << "key " << time << ' ' << pose.Turn << ' ' << pose.Shift << ' ' << pose.Stretch << ' ' << pose.Alpha
                << '\n';
        }
    }
}

Image Dye(const Image& page, Color colour) {
    std::vector<uint8_t> bytes = page.ToStraight();
    const size_t half = bytes.size() / 2;
    const float shares[] = {colour.r, colour.g, colour.b, 0};
    for (size_t i = 0; i < half; ++i) bytes[i] = std::lround(bytes[i] + (bytes[i + half] - bytes[i]) * shares[i % 4]);
    return Image::FromStraight(page.Width(), page.Height() / 2, bytes.data());
}

}  // namespace

std::vector<int> Rig::Actor::PiecesFor(const Motion::Key& key) const {
    std::vector<int> pieces;
    for (const size_t layer : Source.Order(key)) pieces.push_back((key.IsBeaten ? BeatenPieces : Pieces)[layer]);
    return pieces;
}

void Rig::Actor::Perform(FigureData::Animation& animation, const Motion& motion, double start, double seconds) const {
    for (const auto& [name, bone] : Bones) {
        for (const Motion::Key& key : motion.Keys) {
            const BoneValues values(key, name);
            AddKey(animation, bone, start + key.Time * seconds,
                   {static_cast<float>(values.Turn), ToVector(values.X * Scale, values.Y * Scale),
                    ToVector(values.Width, values.Height), static_cast<float>(values.Alpha)});
        }
    }
}

Rig::Rig(double density, bool hasPlayerColours) : m_Density(density) {
    if (!hasPlayerColours) return;
    for (const Colour& colour : PLAYER_COLOURS) {
        m_Data.PlayerColours.push_back(
            {static_cast<float>(colour.R), static_cast<float>(colour.G), static_cast<float>(colour.B)});
    }
}

Rig Rig::FromPuppet(const Puppet& puppet, Point origin, bool hasPlayerColours, const PlayerDrawing& ground) {
    Rig rig(2, hasPlayerColours);
    rig.m_Data.Opacity = static_cast<float>(puppet.Opacity());
    const Point at{-origin.X, -origin.Y};
    std::optional<int> beneath;
    if (ground) beneath = rig.AddPiece(rig.AddBone(-1, at), at, ground);
    const Actor actor = rig.AddActor(puppet, -1, at, 1, NOBODY);

    for (const auto& [name, motion] : puppet.Motions()) {
        FigureData::Animation animation;
        actor.Perform(animation, motion, 0, motion.Seconds);
        for (size_t i = 0; i < motion.Keys.size(); ++i) {
            std::vector<int> pieces = actor.PiecesFor(motion.Keys[i]);
            if (beneath) pieces.insert(pieces.begin(), *beneath);
            if (i > 0 && pieces == animation.Showings.back().Pieces) continue;
            const double halfWay = i == 0 ? 0 : (motion.Keys[i - 1].Time + motion.Keys[i].Time) / 2;
            animation.Showings.push_back({static_cast<float>(halfWay * motion.Seconds), pieces});
        }
        rig.AddAnimation(name, motion.Seconds, animation);
    }
    std::ranges::stable_partition(rig.m_Data.Animations,
                                  [](const auto& animation) { return animation.Name == "stand"; });
    return rig;
}

int Rig::AddBone(int parent, Point pivot) {
    m_Data.Bones.push_back({parent, ToVector(pivot.X, pivot.Y)});
    return static_cast<int>(m_Data.Bones.size()) - 1;
}

int Rig::AddPiece(int bone, Point at, const PlayerDrawing& drawing, double sharpness) {
    const double density = m_Density * sharpness;
    const Sprite sprite = Sprite::DrawTight(density, [&](Canvas& canvas) { drawing(canvas, BLACK); });
    m_PictureOfPiece.push_back(m_Pictures.size());
    m_Pictures.push_back(sprite.Pixels);
    if (!m_Data.PlayerColours.empty()) {
        m_WhitePictures.push_back(Render(sprite.Place, density, [&](Canvas& canvas) { drawing(canvas, WHITE); }));
    }
    const Box place = sprite.Place.Moved(at.X, at.Y);
    m_Data.Pieces.push_back({bone, {}, {ToVector(place.X, place.Y), ToVector(place.Right(), place.Bottom())}});
    return static_cast<int>(m_Data.Pieces.size()) - 1;
}

int Rig::AddCopy(int piece, int bone) {
    m_PictureOfPiece.push_back(m_PictureOfPiece[piece]);
    m_Data.Pieces.push_back({bone, {}, m_Data.Pieces[piece].Place});
    return static_cast<int>(m_Data.Pieces.size()) - 1;
}

Rig::Actor Rig::AddActor(const Puppet& puppet, int parent, Point at, double scale, Colour player) {
    Actor actor{puppet, scale * puppet.Size(), {}, {}, {}};
    const std::function<int(const std::string&)> boneFor = [&](const std::string& name) {
        if (name == "-") return parent;
        if (actor.Bones.contains(name)) return actor.Bones[name];
        const auto& [parentName, pivot] = puppet.Plan().Bones.at(name);
        const int bone = AddBone(boneFor(parentName), {at.X + pivot.X * actor.Scale, at.Y + pivot.Y * actor.Scale});
        return actor.Bones[name] = bone;
    };
    for (const Puppet::Layer& layer : puppet.Layers()) {
        const auto addPiece = [&](bool isBeaten) {
            const PlayerDrawing drawing = [&](Canvas& canvas, Colour anyPlayer) {
                const auto scaled = canvas.At({}, scale);
                puppet.DrawLayer(canvas, layer, m_Data.PlayerColours.empty() ? player : anyPlayer, isBeaten);
            };
            return AddPiece(boneFor(layer.Bone), at, drawing, layer.Slot == "aura" ? .5 : 1);
        };
        actor.Pieces.push_back(addPiece(false));
        actor.BeatenPieces.push_back(puppet.ChangesWhenBeaten(layer) ? addPiece(true) : actor.Pieces.back());
    }
    return actor;
}

void Rig::AddAnimation(std::string name, double seconds, FigureData::Animation animation) {
    animation.Name = std::move(name);
    animation.Duration = static_cast<float>(seconds);
    m_Data.Animations.push_back(std::move(animation));
}

void Rig::AddKey(FigureData::Animation& animation, int bone, double time, FigureData::BonePose pose) {
    auto track = std::ranges::find(animation.Tracks, bone, &FigureData::Track::Bone);
    if (track == animation.Tracks.end()) track = animation.Tracks.insert(track, {bone, {}});
    track->Keys.push_back({static_cast<float>(time), pose});
}

void Rig::Write(Output& output, const std::string& name) const {
    const std::optional<Atlas> atlas = Atlas::Pack(m_Pictures);
    if (!atlas) throw std::runtime_error("the pieces do not fit on one page");
    const int height = atlas->Page.Height();
    Image page = atlas->Page.Cut({0, 0, atlas->Page.Width(), m_WhitePictures.empty() ? height : 2 * height});
    for (size_t i = 0; i < m_WhitePictures.size(); ++i) {
        page.Paste(m_WhitePictures[i], atlas->Boxes[i].X, atlas->Boxes[i].Y + height);
    }
    const std::filesystem::path pageFile = output.NewFile("Skeleton/" + name + ".png");
    page.Save(pageFile);

    std::ostringstream out;
    out << "page " << pageFile.filename().string() << "\nopacity " << m_Data.Opacity << '\n';
    for (const Color& colour : m_Data.PlayerColours)
        out << "colour " << colour.r << ' ' << colour.g << ' ' << colour.b << '\n';
    for (const auto& [parent, pivot] : m_Data.Bones) out << "bone " << parent << ' ' << pivot << '\n';
    for (size_t i = 0; i < m_Data.Pieces.size(); ++i) {
        const FigureData::Piece& piece = m_Data.Pieces[i];
        const PixelBox box = atlas->Boxes[m_PictureOfPiece[i]];
        out << "piece " << piece.Bone << ' ' << box.X << ' ' << box.Y << ' ' << box.Width << ' ' << box.Height << ' '
            << piece.Place.Min << ' ' << piece.Place.Size() << '\n';
    }
    for (const FigureData::Animation& animation : m_Data.Animations) WriteAnimation(out, animation);
    WriteText(output.NewFile("Skeleton/" + name + ".figure"), out.str());
}

PackagedFigure::PackagedFigure(const std::filesystem::path& file, size_t playerColour)
    : m_Data(FigureData::Parse(ReadText(file)).value()) {
    Image page = Image::Load(file.parent_path() / m_Data.Page);
    if (!m_Data.PlayerColours.empty()) page = Dye(page, m_Data.PlayerColours[playerColour]);
    for (const FigureData::Piece& piece : m_Data.Pieces) {
        const Rect& source = piece.Source;
        m_Pictures.push_back(page.Cut({static_cast<int>(source.Min.x), static_cast<int>(source.Min.y),
                                       static_cast<int>(source.Width()), static_cast<int>(source.Height())}));
    }
}

void PackagedFigure::Draw(Canvas& canvas, const std::string& name, double share) const {
    const FigureData::Animation* animation = m_Data.Find(name);
    if (!animation) return;
    const FigureData::Moment moment{animation, static_cast<float>(share) * animation->Duration};
    for (const auto& [piece, to, alpha] : m_Data.Place({&moment, 1})) {
        if (to.A * to.D == to.B * to.C) continue;
        const auto placed = canvas.Transformed({to.A, to.B, to.C, to.D, to.X, to.Y});
        const Rect& place = piece->Place;
        canvas.Draw(m_Pictures[piece - m_Data.Pieces.data()], {place.Min.x, place.Min.y, place.Width(), place.Height()},
                    alpha);
    }
}
