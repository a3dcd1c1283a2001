#pragma once
#include "engine/math/Matrix.h"

/// How far a recording has been shown. It goes on with the game's time, and what it shows lies between two recorded frames:
/// so it moves alike at any number of frames a second.
///
///     for (Lecture lecture(count, 0.02f); lecture.Dure(); lecture.Avancer()) {
///         while (lecture.Atteint()) …          // each recorded frame once: lecture.image
///         object.SetPosition(lecture.Entre(frames[lecture.image], frames[lecture.Suivante()]));
///         co_await NextFrame();
///     }
class Lecture {
public:
    Lecture(int images, float duree) : images_(images), duree_(duree) {}  ///< how many, and how long each lasts

    bool Dure() const { return temps_ < float(images_) - PRESQUE; }
    void Avancer();  ///< by the frame that has begun
    bool Atteint();
    int Suivante() const { return image + 1 < images_ ? image + 1 : image; }
    int image = -1;

    Vec3 Entre(const Vec3& avant, const Vec3& apres) const;
    Quat Entre(const Quat& avant, const Quat& apres) const;
    float Angle(float avant, float apres) const;  ///< in degrees, the shorter way

private:
    static constexpr float PRESQUE = 1e-3f;  // of a frame
    float Part() const { return Clamp01(temps_ - float(image)); }

    int images_;
    float duree_, temps_ = 0;
};
