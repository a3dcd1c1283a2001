#pragma once

/// The player deletes his account: he types a word, is asked again, and the game restarts without it.
void SupprimerCompte();
