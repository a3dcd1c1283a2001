/*
 * Ties drawables to the renderer: each is listed there only while it runs, and a sorting group
 * reports when it starts or stops.
 */
#include "engine/draw/Drawable.h"

#include "engine/data/Describe.h"
#include "engine/draw/Renderer.h"

DESCRIBE(Drawable, Component) {
    FIELD(sortingLayer);
    FIELD(order);
    FIELD(material);
}

DESCRIBE(SortingGroup, Component) {
    FIELD(sortingLayer);
    FIELD(order);
    FIELD(apart);
}

// Taken once at construction, so switching off and on does not change the age.
Drawable::Drawable() : age_(Renderer::NextAge()) {}
void Drawable::Switched(bool running) { running ? Renderer::Add(*this) : Renderer::Remove(*this); }

Properties& Drawable::OwnProperties() {
    if (!ownProperties_) ownProperties_ = std::make_shared<Properties>();
    return *ownProperties_;
}

void SortingGroup::Switched(bool running) { Renderer::GroupSwitched(running); }
