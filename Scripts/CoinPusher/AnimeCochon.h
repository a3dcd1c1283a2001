#pragma once

/// What the mascot can do. The server names them by number; CochonCoinPusher has a clip for each.
enum class AnimeCochon : int {
    Iddle, Marcher, BackView, OuvreBouche, Dance, Courir, JumpDebut, JumpFin, JumpDescente, JumpMonter, Caisse,
    Bobine, BilleX2, BilleX3, BilleX10, Mignon, Cards, Colere, ColereParle, JumpBumper, Tombe, SupermanSport,
    Roue, RotateTransformation, IddleSuperman, ManivelleTourne, ManivelleTourneEssoufle,
    ManivelleTourneSuperman, BilleX20Iddle, BilleX20Ecrase, CourirVite, IddleForge, Mange, Commercant,
    BoiteIddle, BoiteRun, Kiss, Rigole, Photo, Livreur, Dormir, Lunette, JongleJeton, Pleure, BoiteJump,
    PotJeton, OneJeton, TwoJeton, Magie, Musique, VolIddle, VolFurieux, Triste, Peur, TireLangue, Mascotte,
    Bumper, Muscu, Larmes, Magic, Essoufle, LanceBille, FermeBouche,
};
