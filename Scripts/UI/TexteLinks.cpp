/*
 * Turns a click on a link within a text into calls: PointerClicked finds the link under the
 * pointer, and SendOnLinkSelection passes its id and text to the registered handlers, or the id
 * alone to Abs_vue when there are none.
 */
#include "Scripts/UI/TexteLinks.h"

#include "Scripts/Mains/Abs_vue.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(TexteLinks, Component) {}

void TexteLinks::AddOnLinkClicked(const OnLinkClicked& handler) {
    if (handler && std::find(OnLinkClickedCallbacks.begin(), OnLinkClickedCallbacks.end(), handler) == OnLinkClickedCallbacks.end())
        OnLinkClickedCallbacks.push_back(handler);
}

void TexteLinks::RemoveOnLinkClicked(const OnLinkClicked& handler) { std::erase(OnLinkClickedCallbacks, handler); }

void TexteLinks::PointerClicked(const PointerEvent& event) {
    Ref<Text> text = Get<Text>();
    int link = text ? text->LinkAt(event.position, Camera::Main()) : -1;
    // A missing text counts as no link. A second click on the link whose handlers still run is
    // dropped, so they are not entered again from within.
    if (link < 0 || link == m_selectedLink) return;
    m_selectedLink = link;
    AtExit fini([this] { m_selectedLink = -1; });
    TaggedText::Link choisi = text->Layout().links[link];
    SendOnLinkSelection(choisi.id, text->Layout().TextOf(choisi));
}

void TexteLinks::SendOnLinkSelection(const std::string& linkID, const std::string& linkText) {
    if (OnLinkClickedCallbacks.empty()) return Abs_vue::AfficheLink(linkID);
    auto handlers = OnLinkClickedCallbacks;  // they may come and go during the calls
    for (const OnLinkClicked& handler : handlers) handler(linkID, linkText);
}
