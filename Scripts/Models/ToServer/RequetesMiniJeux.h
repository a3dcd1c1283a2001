#pragma once
#include <optional>
#include <string>

#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/ServerDatas/PHP_Base.h"

/// A request of the mini-game that is under way. They travel scrambled, with the steps taken up to when the request was
/// made; all else is read when it leaves.
class PHP_Minijeu : public PHP_Base {
public:
    enum Etape {
        Debut,      ///< of a claw level
        Action,     ///< reports steps
        Fin,
        Rachat,     ///< of more draws
        RachatLoup  ///< goes on after the wolf
    };
    /// None for a game that has no such step.
    static std::shared_ptr<PHP_Minijeu> Pour(MiniJeuxType jeu, Etape etape);

    void Repondue() const override;

protected:
    void Champs(Json& champs) const override;

private:
    PHP_Minijeu(ActionsServeur action, Etape etape, std::optional<std::string> liste_actions);

    Etape etape;
    std::optional<std::string> liste_actions;
    Butin::Montant butin;  ///< what these actions brought
};
