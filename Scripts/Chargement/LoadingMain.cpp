/*
 * Declares the panel's four parts as required; ScreenLoader reads and changes them directly.
 */
#include "Scripts/Chargement/LoadingMain.h"

#include "engine/data/Describe.h"
#include "engine/draw/ScreenImage.h"
#include "engine/text/Text.h"

DESCRIBE(LoadingMain, Component) {
    REQUIRED(Raycaster);
    REQUIRED(LoadingBarre);
    REQUIRED(Texte);
    REQUIRED(TxtVersion);
}
