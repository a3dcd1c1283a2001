#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"

/// One object of a claw level.
struct ResultatMiner : InfoPieceMiniJeu {
    int _numImage = 0;
    int _indexPosition = 0;  ///< in the level's list
    float _poids = 0;
    float _posDepart = 0;  ///< where on its path it starts, 0 to 1
    bool _present = false;
    bool _isBonus = false;
    int _etatItem = 0;  ///< how far the ice is broken, or the egg hatched

    ResultatMiner(int type, int numImage, int montant, int indexPosition, float poids, float posDepart, bool present,
                  bool isBonus, int etatItem);
    std::string ToString() const;  ///< not used yet
};

/// A claw level as its screen gets it.
struct ParamNiveauMiner {
    std::vector<ResultatMiner> _listItemMiner;  ///< in the server's order
    int _tpsNiveau = 0;                         ///< seconds
    std::vector<int> _gains;                    ///< shown on the dragon's level
    bool _bonusActif = false;                   ///< starts with the super force
};
