#include "ui/play_popups/NodeItem.h"

#include "ui/common/BaseButton.h"
#include "ui/play/NodeCard.h"

NodeItem::NodeItem(Node& node, const std::function<void()>& onTap)
    : BaseViewObject(node), m_Card(CreateView<NodeCard>(Child("ButtonCard"))) {
    Get<BaseButton>().OnClick = onTap;
    m_Card.SetCallBack(onTap);
}

void NodeItem::Show(const Look& look) {
    const bool isEmpty = look.Item.empty();
    if (!isEmpty) m_Card.SetItem(look.Item);
    m_Card.SetActive(!isEmpty);
    m_Card.SetSelect(look.IsSelected);
    Child("Chosen").SetActive(isEmpty && look.IsSelected);
    Child("Add").SetActive(isEmpty && look.CanAdd);
    Child("Lock").SetActive(look.IsLocked);
}
