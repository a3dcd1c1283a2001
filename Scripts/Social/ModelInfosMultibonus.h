#pragma once
class Json;

/// The daily bonus that the maker's games share.
class ModelInfosMultibonus {
public:
    static void FromServerDatas(const Json& liste);
    static bool AfficheTuto, BonusActif;
    static int GetJetonsCollectablesToday() { return 0; }
};
