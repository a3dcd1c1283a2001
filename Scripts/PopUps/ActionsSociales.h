#pragma once

/// The social actions that need a linked account; each has its title in the login pop-up.
enum class ActionsSociales {
    Unknown = -1,
    AttaqueAmis,
    EspaceGratuitGlobal,
    EspaceGratuitAmis,
    EspaceGratuitMultibonus,
    EspaceGratuitRanking,
    CreerTroc,
    Cadeaux
};
