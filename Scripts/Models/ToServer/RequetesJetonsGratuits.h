/*
 * Builds the requests for tokens from friends, advert reports and rewards, grouped under the
 * actions JETONS_GRATUITS, VIDEOS_ADS and RECOMPENSES. Service numbers are distinct only within
 * one action, so both parts are needed to tell requests apart. Some take their data in the
 * constructor, others through public fields that must be filled before Champs runs.
 */
#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// Used here only as a reference parameter, so the full type is needed by the .cpp alone.
struct AdViewInfo;

// Free tokens: from friends, for watched adverts, and rewards from outside the game

class PHP_JetonsGratuits_Afficher : public PHP_Base {
public:
    PHP_JetonsGratuits_Afficher() : PHP_Base(ActionsServeur::JETONS_GRATUITS, 1) {}
};

class PHP_JetonsGratuits_Envoyer : public PHP_Base {
public:
    explicit PHP_JetonsGratuits_Envoyer(int ugc_ami) : PHP_Base(ActionsServeur::JETONS_GRATUITS, 2), ugc_ami(ugc_ami) {}

protected:
    void Champs(Json& champs) const override { champs.Set("ugc_ami", ugc_ami); }

private:
    int ugc_ami;
};

class PHP_JetonsGratuits_Recevoir : public PHP_Base {
public:
    // Carries the same single field as PHP_JetonsGratuits_Envoyer; service 3 instead of 2 is what
    // reverses the direction.
    explicit PHP_JetonsGratuits_Recevoir(int ugc_ami) : PHP_Base(ActionsServeur::JETONS_GRATUITS, 3), ugc_ami(ugc_ami) {}

protected:
    void Champs(Json& champs) const override { champs.Set("ugc_ami", ugc_ami); }

private:
    int ugc_ami;
};

/// What an advert earned.
class PHP_Video_Impression : public PHP_Base {
public:
    // Fields left untouched report a revenue of 0, an empty currency and precision, and an advert
    // that was not rewarded.
    PHP_Video_Impression() : PHP_Base(ActionsServeur::VIDEOS_ADS, 1) {}
    double impression_revenue = 0;
    std::string revenue_currency, revenue_precision;
    bool rewarded = false;

protected:
    void Champs(Json& champs) const override;
};

/// How an advert was watched.
class PHP_Video_Infos : public PHP_Base {
public:
    explicit PHP_Video_Infos(const AdViewInfo& infos);

protected:
    void Champs(Json& champs) const override { champs.Set("datas", datas); }

private:
    // Already written as text by the constructor, so Champs sends it unchanged.
    std::string datas;
};

/// A rewarded video was watched to its end.
class PHP_Video_RewardJetons : public PHP_Base {
public:
    // Takes no arguments because Champs reads the stage and the VIP flag from ModelVideoAds; a
    // change between construction and that moment shows in what is sent.
    PHP_Video_RewardJetons() : PHP_Base(ActionsServeur::VIDEOS_ADS, 3) {}

protected:
    void Champs(Json& champs) const override;
};

class PHP_VideoAds_Afficher : public PHP_Base {
public:
    PHP_VideoAds_Afficher() : PHP_Base(ActionsServeur::VIDEOS_ADS, 4) {}
};

class PHP_Recompenses_RecolterID : public PHP_Base {
public:
    PHP_Recompenses_RecolterID() : PHP_Base(ActionsServeur::RECOMPENSES, 1) {}
    std::string id_recompense;

protected:
    void Champs(Json& champs) const override { champs.Set("id_recompense", id_recompense); }
};

class PHP_Recompenses_RecolterCode : public PHP_Base {
public:
    // Differs from the reward by id in both service number and key, so the two texts are not
    // interchangeable.
    PHP_Recompenses_RecolterCode() : PHP_Base(ActionsServeur::RECOMPENSES, 2) {}
    std::string code_recompense;

protected:
    void Champs(Json& champs) const override { champs.Set("code_recompense", code_recompense); }
};
