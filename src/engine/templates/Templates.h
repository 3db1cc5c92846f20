#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/BaseSingleton.h"
#include "engine/templates/TemplateFile.h"

class Button;
class Node;

// Builds nodes from the packaged files "Prefabs/<path>.ui"; docs/interface.md says how they are written.
class Templates : public BaseSingleton<Templates> {
public:
    Templates();

    // A new tree below `parent`, or in the active scene, named after the file. A missing file gives an empty node.
    Node& Instantiate(const std::string& path, Node* parent = nullptr);
    // The same from a text that is not packaged.
    Node& InstantiateText(std::string_view text, Node* parent = nullptr);

    // What `word=` and `button` mean; the game has its own for both.
    std::function<std::string(std::string_view key)> LookUpWord;
    std::function<Button&(Node&)> AddButton;

private:
    const TemplateFile& Load(const std::string& path);
    TemplateFile Parse(const std::string& path, std::string_view text);

    std::map<std::string, TemplateFile> m_Files;
};
