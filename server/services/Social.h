#pragma once
#include "server/Service.h"

// Friends are invented players, or others of this server

std::vector<int> Amis(Joueur& joueur);  ///< their numbers
void ReglerProfil(Joueur& joueur, int validation, int edition);  ///< -1: as it is
void DonnerAmis(Joueur& joueur, int nombre);  ///< so many of the invented ones
void DonnerCompte(Monde& monde, Joueur& joueur);  ///< he has signed in, with a name and a photo
void Remplacer(Joueur& joueur);  ///< his device plays as another one from now on: a guest does not come back
void FaireBonus(Monde& monde, Joueur& joueur);  ///< today's task of the shared bonus is done
void Oublier(Monde& monde, int parti);  ///< no player has to do any more with one who deleted his account
Json FicheAmi(Monde& monde, int no_joueur);  ///< the 10 values under which lists name a friend; null for nobody
Json ListeAmis(Monde& monde, Joueur& joueur);
int RangMondial(Monde& monde, Joueur& joueur);
struct Notoriete {
    int likes, grade, rang;
};
Notoriete NotorieteDe(Monde& monde, Joueur& joueur);
/// The player gets the likes for a grade. The grade that he has collected, and that one.
Json MeriterGrade(Monde& monde, Joueur& joueur, int grade);
int Ugc(Monde& monde, int no_joueur);  ///< number of the player's profile; 0 for nobody
bool NomPossible(const std::string& nom);
