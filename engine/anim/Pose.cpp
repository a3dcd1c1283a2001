/*
 * Applies the tracks of one clip to members of a figure and undoes them when another clip takes
 * over. Follow only marks the change; the next Show runs Begin, which restores what the new clip
 * leaves alone and binds its tracks. After that each Show evaluates the bound tracks from the rest
 * values and writes what differs.
 */
#include "engine/anim/Pose.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

void Pose::Begin(SceneObject& figure) {
    std::erase_if(changed_, [&](Changed& changed) {
        Numbers now{};
        changed.member.Get(now.data());
        // Equal to what the last write read back means that nobody else wrote since. With rest 10
        // and 30 written, a member still at 30 returns to 10, while one found at 50 takes 50 as
        // its rest.
        bool untouched = now == changed.found;
        if (!untouched) changed.rest = now;
        bool stays = std::any_of(clip_->tracks.begin(), clip_->tracks.end(), [&](const auto& track) { return track.path == changed.path; });
        if (stays && changed.member) return false;
        if (!changed.member.Numbers()) changed.member.Set(changed.restValue.get());
        else if (untouched) changed.member.Set(changed.rest.data());
        return true;
    });

    bound_.clear();
    for (const AnimationClip::Track& track : clip_->tracks) {
        try {
            Bind(figure, track);
        } catch (const Notation::Error& error) {
            Notation::Report(error);
        }
    }
}

void Pose::Bind(SceneObject& figure, const AnimationClip::Track& track) {
    auto known = std::find_if(changed_.begin(), changed_.end(), [&](const Changed& c) { return c.path == track.path; });
    if (known == changed_.end()) {
        std::string why;
        Changed changed{.path = track.path, .member = Member::Find(figure, track.path, &why)};
        if (!changed.member) {
            // Not an error: figures share clips, and some lack a part.
            if (!std::exchange(track.missed, true)) Log::Warning(fmt::format("{}: '{}' {}", track.place.Text(), figure.name, why));
            return;
        }
        if (changed.member.Numbers()) changed.member.Get(changed.rest.data());
        else changed.restValue = changed.member.Value();
        known = changed_.insert(changed_.end(), std::move(changed));
    }
    // NAN equals nothing, not even itself, so the first Show after binding writes whatever the
    // value is.
    known->wrote.fill(NAN);
    known->wroteValue = nullptr;

    // Kept as an index, since later inserts may move the elements of changed_.
    Bound bound{&track, size_t(known - changed_.begin()), {}};
    if (known->member.Numbers()) track.Curves(known->member.Numbers(), *clip_);
    else
        for (const auto& key : track.keys) bound.values.push_back(known->member.Read(key.values.At(0)));
    bound_.push_back(std::move(bound));
}

void Pose::Show(SceneObject& figure, double time) {
    if (!clip_ || (!begins_ && time == shown_)) return;
    if (std::exchange(begins_, false)) Begin(figure);
    shown_ = time;
    for (const Bound& bound : bound_) Show(bound, clip_->TimeAt(time - bound.track->later));
}

void Pose::Show(const Bound& bound, float time) {
    Changed& changed = changed_[bound.changed];
    const AnimationClip::Track& track = *bound.track;
    if (!bound.values.empty()) {
        // Steps to the last key that is not after the time: with keys at 0, 0.5 and 1, time 0.7
        // picks the second. Before the first key, the first one counts.
        size_t key = 0;
        while (key + 1 < track.keys.size() && track.keys[key + 1].time <= time) ++key;
        if (bound.values[key] == changed.wroteValue) return;
        changed.wroteValue = bound.values[key];
        return changed.member.Set(changed.wroteValue.get());
    }

    // Starting from rest each time keeps Added and Multiplied from piling up: rest 10 with 5 added
    // gives 15 in every frame. Components with an empty curve stay at rest.
    Numbers numbers = changed.rest;
    const std::vector<Curve>& curves = track.Curves(changed.member.Numbers(), *clip_);
    for (size_t i = 0; i < curves.size(); ++i) {
        if (curves[i].IsEmpty()) continue;
        float value = curves[i].At(time);
        switch (track.base) {
            case AnimationClip::Track::Base::Absolute: numbers[i] = value; break;
            case AnimationClip::Track::Base::Added: numbers[i] += value; break;
            case AnimationClip::Track::Base::Multiplied: numbers[i] *= value; break;
        }
    }
    if (numbers == changed.wrote) return;
    changed.wrote = numbers;
    changed.member.Set(numbers.data());
    changed.member.Get(changed.found.data());
}
