#pragma once

#include "engine/templates/TemplateOptions.h"

class Node;

// Makes the node of one line of a template, and all below it.
class TemplateBuilder {
public:
    static Node& BuildRoot(const NodeSpec& spec, Node* parent);

private:
    // A parent as the template's author saw it: on a screen of 1920 by 1080, y down.
    struct Frame {
        Vector2 Corner;
        Vector2 Size;
        Vector2 DefaultPin{0, 1};
    };

    TemplateBuilder(const NodeSpec& spec, Node& node, RunPlace run);

    void Build(const Frame& parent, std::size_t steps);
    Frame Place(const Frame& parent, std::size_t steps);
    void BuildChildren(const Frame& frame);
    void AddLook();
    void AddImage();
    void AddText();
    void AddGroup();
    void AddBehaviour();

    const NodeSpec& m_Spec;
    Node& m_Node;
    RunPlace m_Run;
    TemplateOptions m_Options;
};
