#pragma once
#include "Scripts/Social/SelecteurLieux.h"

/// The list of countries: in the pop-up of the profile, and where the mascot asks for the country.
class SelecteurPays : public SelecteurLieux {
    COMPONENT(SelecteurPays)
public:
    /// ONSELECTPAYS gets the code of the chosen country. The list is built only the first time, or after ResetPays; it
    /// may have to come from the server first.
    void Init(const Action<std::string>& onSelectPays, const Ref<TextField>& inputfield);
    void ResetPays();

    Vec3 GetInputPosition() const;          ///< of the text field; zero without one
    void SetPositionDebutListe(float posy);  ///< its top, in the world

private:
    void InitPays();

    Ref<ItemListePaysRegionVille> modele;
    Lignes ItemsPays;
    Action<std::string> OnSelectPays;
    bool IsInit = false;
};
