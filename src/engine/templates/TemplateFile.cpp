/*
 * Reads the text of a template into a tree of NodeSpecs. The parser first cuts the whole text into
 * lines with an indent and words, then walks through them with m_Next, which Run and Describe both
 * advance, so that no line is used twice. Lines indented deeper than another describe its
 * children. Blocks are copied where they are used, so the tree does not depend on later
 * definitions.
 */
#include "engine/templates/TemplateFile.h"

#include <algorithm>
#include <span>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

namespace {

// Given to a block, these go to its child of that name.
constexpr std::pair<std::string_view, std::string_view> PASSED_ON[] = {
    {"word", "Text"},  {"text", "Text"}, {"font", "Text"},     {"size", "Text"}, {"color", "Text"},
    {"align", "Text"}, {"wrap", "Text"}, {"password", "Text"}, {"icon", "Icon"},
};

struct Line {
    std::size_t Indent = 0;
    std::vector<std::string> Words;
    std::string Source;
};

// Quotes keep blanks together; a word that starts with # ends the line.
std::vector<std::string> SplitWords(std::string_view text) {
    std::vector<std::string> words;
    bool isQuoted = false, isInWord = false;
    for (const char c : text) {
        // Only a # at the start of a word counts, so color=#FF0000 stays whole.
        if (c == '#' && !isInWord) break;
        if (!isQuoted && (c == ' ' || c == '\r')) {
            isInWord = false;
            continue;
        }
        if (!std::exchange(isInWord, true)) words.emplace_back();
        if (c == '"')
            isQuoted = !isQuoted;
        else
            words.back() += c;
    }
    return words;
}

std::optional<Vector2> ParsePair(std::string_view text, char separator) {
    const auto parts = Split(text, separator);
    if (parts.size() != 2) return {};
    const auto x = ParseFloat(parts[0]), y = ParseFloat(parts[1]);
    return x && y ? std::optional(Vector2{*x, *y}) : std::nullopt;
}

// The path may lead down several levels, as in "Header/Title". The pointer is valid only until the
// Children that hold the node grow.
NodeSpec* FindChild(NodeSpec& parent, std::string_view path) {
    const std::size_t slash = path.find('/');
    const auto child = std::ranges::find(parent.Children, path.substr(0, slash), &NodeSpec::Name);
    if (child == parent.Children.end()) return nullptr;
    return slash == std::string_view::npos ? &*child : FindChild(*child, path.substr(slash + 1));
}

// For a block with a child named Text, text=Hi ends up at that child. Only children that exist
// already can receive it: on a define line, options are set before the lines below add children.
void SetOption(NodeSpec& spec, const std::string& key, std::string value) {
    for (const auto& [option, receiver] : PASSED_ON)
        if (option == key && spec.Kind != "Text")
            if (NodeSpec* child = FindChild(spec, receiver)) return SetOption(*child, key, std::move(value));
    spec.Options[key] = std::move(value);
}

class Parser {
public:
    Parser(const std::string& path, std::string_view text, TemplateFile& file) : m_File(file) {
        int number = 0;
        for (const std::string_view line : Split(text, '\n')) {
            ++number;
            if (auto words = SplitWords(line); !words.empty())
                m_Lines.push_back({line.find_first_not_of(' '), std::move(words), Format("{0}:{1}", path, number)});
        }
    }

    void Run(const TemplateFile::Loader& load) {
        while (m_Next < m_Lines.size()) {
            const Line& line = m_Lines[m_Next++];
            const std::vector<std::string>& words = line.Words;
            if (words[0] == "use" && words.size() == 2) {
                for (const auto& [name, block] : load(words[1]).Defined) m_File.Defined[name] = block;
            } else if (words[0] == "define" && words.size() >= 3) {
                // The block is entered only after it has been described, so within its own
                // definition the name still means the earlier block. That lets a file extend a
                // block under the same name.
                NodeSpec block = Instance(words[2], words[1]);
                Describe(block, line, 3);
                m_File.Defined[words[1]] = std::move(block);
            } else if (words[0] == "root" && words.size() >= 2) {
                // Replaces the root along with the children it has so far, so this line has to
                // come before theirs. The name stays.
                m_File.Root = Instance(words[1], m_File.Root.Name);
                Describe(m_File.Root, line, 2);
            } else {
                AddChild(m_File.Root, line);
            }
        }
    }

private:
    // The direct children of a block remember its size. If a block of 200x50 is used as 300x50,
    // they are still placed by the numbers for 200x50, and their anchors adapt them to 300. A size
    // remembered from an inner block is kept.
    NodeSpec Instance(const std::string& kind, const std::string& name) const {
        const auto block = m_File.Defined.find(kind);
        NodeSpec spec = block == m_File.Defined.end() ? NodeSpec{.Kind = kind} : block->second;
        spec.Name = name;
        for (NodeSpec& child : spec.Children)
            if (!child.WrittenFor) child.WrittenFor = spec.Size;
        return spec;
    }

    void AddChild(NodeSpec& parent, const Line& line) {
        if (line.Words.size() < 2) return Log::Error("{0}: a kind and a name are expected, line skipped", line.Source);
        // A name or path that exists already, usually from a block, changes that child, and the
        // kind on the line is not used. Two lines with the same name therefore make one node.
        NodeSpec* known = FindChild(parent, line.Words[1]);
        Describe(known ? *known : parent.Children.emplace_back(Instance(line.Words[0], line.Words[1])), line, 2);
    }

    void Describe(NodeSpec& spec, const Line& line, std::size_t firstWord) {
        spec.Source = line.Source;
        for (const std::string& word : std::span(line.Words).subspan(firstWord)) {
            const bool isAbsolute = word.starts_with('@');
            if (const auto position = ParsePair(std::string_view(word).substr(isAbsolute), ',')) {
                spec.Position = position;
                spec.IsAbsolute = isAbsolute;
                // A new position is written for the parent as it is now, no longer for the size of
                // the block.
                spec.WrittenFor.reset();
            } else if (const auto size = ParsePair(word, 'x')) {
                spec.Size = size;
            } else {
                const std::size_t equals = word.find('=');
                SetOption(spec, word.substr(0, equals), equals == std::string::npos ? "" : word.substr(equals + 1));
            }
        }
        while (m_Next < m_Lines.size() && m_Lines[m_Next].Indent > line.Indent) AddChild(spec, m_Lines[m_Next++]);
    }

    TemplateFile& m_File;
    std::vector<Line> m_Lines;
    std::size_t m_Next = 0;
};

}  // namespace

TemplateFile TemplateFile::Parse(const std::string& path, std::string_view text, Blocks known, const Loader& load) {
    TemplateFile file{{.Name = path.substr(path.rfind('/') + 1), .Source = path}, std::move(known)};
    Parser(path, text, file).Run(load);
    // Set last, because a root line replaces the whole spec.
    file.Root.IsRoot = true;
    return file;
}
