#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class Text;

/// Makes the links of its object's text clickable. The object needs a touch area.
class TexteLinks : public Component {
    COMPONENT(TexteLinks)
public:
    using OnLinkClicked = Action<std::string, std::string>;  ///< with the link's id and its visible text

    /// Once each. Without any, a link opens as an address.
    void AddOnLinkClicked(const OnLinkClicked& handler);
    void RemoveOnLinkClicked(const OnLinkClicked& handler);            ///< not used yet
    void RemoveAllOnLinkClicked() { OnLinkClickedCallbacks.clear(); }  ///< not used yet

    void SendOnLinkSelection(const std::string& linkID, const std::string& linkText);

    void PointerClicked(const PointerEvent& event) override;

private:
    std::vector<OnLinkClicked> OnLinkClickedCallbacks;
    int m_selectedLink = -1;  ///< the one whose handlers run
};
