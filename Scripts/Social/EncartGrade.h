#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class SOSpritesClassement;
class SpriteRenderer;
class Text;

/// The badge of a grade, with its numeral; the last one has an icon instead.
class EncartGrade : public Component {
    COMPONENT(EncartGrade)
public:
    void Init(int grade);

private:
    Ref<SpriteRenderer> encardGrade;
    Ref<Text> txtGradeEncart;
    Ref<SceneObject> iconDernierGrade;
    Shared<SOSpritesClassement> soSpritesClassement;
};
