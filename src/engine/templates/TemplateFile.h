#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Vector.h"

// One line of a template with the lines below it. Blocks have been replaced by what they stand for.
struct NodeSpec {
    std::string Kind = "Node";
    std::string Name;
    std::optional<Vector2> Position;  // of its upper left corner, y down
    bool IsAbsolute = false;          // from the corner of the canvas, not of the parent
    std::optional<Vector2> Size;
    std::optional<Vector2> WrittenFor;  // inside a block: the block's size, which its numbers refer to
    std::map<std::string, std::string, std::less<>> Options;
    std::vector<NodeSpec> Children;
    bool IsRoot = false;
    std::string Source;  // file and line
};

// The format is described in docs/interface.md. Faulty lines are logged and skipped.
struct TemplateFile {
    using Blocks = std::map<std::string, NodeSpec, std::less<>>;
    using Loader = std::function<const TemplateFile&(const std::string& path)>;

    // `known` are the blocks that need no `use`.
    static TemplateFile Parse(const std::string& path, std::string_view text, Blocks known, const Loader& load);

    NodeSpec Root;
    Blocks Defined;
};
