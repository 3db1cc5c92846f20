/*
 * Loads template files, keeps each one parsed under its path, and has TemplateBuilder make nodes
 * from them. Whatever a file uses is loaded through the same store, so it is read once.
 */
#include "engine/templates/Templates.h"

#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/templates/TemplateBuilder.h"
#include "engine/widgets/Button.h"

namespace {

const std::string SKIN = "Skin";

}  // namespace

Templates::Templates()
    : LookUpWord([](std::string_view key) { return std::string(key); }),
      AddButton([](Node& node) -> Button& { return node.Add<Button>(); }) {}

Node& Templates::Instantiate(const std::string& path, Node* parent) {
    return TemplateBuilder::BuildRoot(Load(path).Root, parent);
}

Node& Templates::InstantiateText(std::string_view text, Node* parent) {
    // The parsed file is a temporary, which lasts until BuildRoot has returned; the nodes must not
    // refer to it afterwards.
    return TemplateBuilder::BuildRoot(Parse("Template", text).Root, parent);
}

const TemplateFile& Templates::Load(const std::string& path) {
    // Entered before it is read, so that files which use each other come to an end.
    const auto [entry, isNew] = m_Files.try_emplace(path);
    if (!isNew) return entry->second;

    const auto text = Package::Read("Prefabs/" + path + ".ui");
    if (!text) Log::Error("template \"{0}\" is missing, an empty node is used", path);
    return entry->second = Parse(path, text.value_or(""));
}

// Each file starts with the blocks of Skin. While Skin itself is being parsed, Load returns its
// entry, still empty, so it starts with none.
TemplateFile Templates::Parse(const std::string& path, std::string_view text) {
    return TemplateFile::Parse(path, text, Load(SKIN).Defined,
                               [this](const std::string& used) -> const TemplateFile& { return Load(used); });
}
