#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// The place picker: countries, then the regions of one, then the cities of a region

class PHP_GEO_GetPays : public PHP_Base {
public:
    PHP_GEO_GetPays() : PHP_Base(ActionsServeur::GEO_LOCALISATION, 1) {}
};

class PHP_GEO_GetRegions : public PHP_Base {
public:
    PHP_GEO_GetRegions() : PHP_Base(ActionsServeur::GEO_LOCALISATION, 2) {}
    std::string iso_pays;

protected:
    void Champs(Json& champs) const override { champs.Set("iso_pays", iso_pays); }
};

class PHP_GEO_GetVilles : public PHP_Base {
public:
    PHP_GEO_GetVilles() : PHP_Base(ActionsServeur::GEO_LOCALISATION, 3) {}
    std::string iso_pays, iso_region;

protected:
    void Champs(Json& champs) const override { champs.Set("iso_pays", iso_pays).Set("iso_region", iso_region); }
};

/// The cities around the device.
class PHP_GEO_GeoLoc : public PHP_Base {
public:
    PHP_GEO_GeoLoc() : PHP_Base(ActionsServeur::GEO_LOCALISATION, 4) {}
    float latitude = 0, longitude = 0;  ///< degrees; sent in thousandths

protected:
    void Champs(Json& champs) const override {
        champs.Set("latitude", int(latitude * 1000)).Set("longitude", int(longitude * 1000));
    }
};
