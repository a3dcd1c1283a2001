#pragma once
#include <string>
#include <utility>
#include <vector>

class AttributionService;

/// What the attribution service is to learn once it has started, on the device after every change.
class AttributionInfosBeforeSDKInitialisation {
public:
    static AttributionInfosBeforeSDKInitialisation ReadFromFile();
    void AddEvent(const std::string& name);
    void AddRevenue(const std::string& currency, float amount);
    void SendWaitingDatas(AttributionService& service);  ///< hands all over and forgets it

    bool HasWaitingDatas() const;
    void SaveToFile() const;

    int TimeStart = 0;  ///< device seconds at which the device first needed this
    std::vector<std::string> Events;
    std::vector<std::pair<std::string, float>> Revenues;  ///< currency and amount
    std::string PushInfos;
    int SKANConversionValue = -1;
};
