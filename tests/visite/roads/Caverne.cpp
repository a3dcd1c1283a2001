/*
 * Walks through the treasure hunt's cave on screen, where gifts are unlocked, wrapped, carried
 * through locks, won, given up or refused. A task taps its way along and waits for the button or
 * text that proves a step done, and a Road lists its tasks in the order its story needs. Orders
 * change what the server holds, and one at the end of a task sets up the task after it, so tasks
 * cannot be swapped freely. The first task of a road comes in through OpenHunt, the later ones
 * through the menu button.
 */
#include "engine/core/Wait.h"
#include "engine/draw/Screen.h"
#include "tests/visite/Road.h"

// Ends with the tap, not with the open cave: who swipes or resizes next must first wait for
// "Cadeaux livrés".
static Task<> GoToCave() {
    co_await Tap("Menu/Bouton");
    co_await Tap("Caverne/EnCours/Bouton");
}

/// The cheapest gift: unlocked, wrapped, carried through all locks, won, and followed to the door.
static Task<> Win() {
    co_await OpenHunt();
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Reach("Cadeaux livrés");
    co_await Seconds(3);
    co_await TakePicture("cave");
    co_await Tap("Un ours plus");
    co_await Reach("Je le veux");
    co_await TakePicture("choice");
    co_await Tap("Je le veux");
    co_await Tap("Emballer");
    co_await Tap("Emporter");
    co_await Seconds(0.9);
    co_await TakePicture("feathers");
    // Each lock takes one key more than the one before: 1, 2, 3 and 4, so ten keys go through four
    // locks, and "En route" leads on to each.
    for (int keys = 1; keys <= 4; ++keys) {
        co_await Tap("En route");
        for (int key = 0; key < keys; ++key) co_await Tap("Mettre la clé");
        if (keys == 1) co_await TakePicture("lock");
    }
    // Nothing to tap marks these moments, so they are timed: the truck 2.6 seconds after the last
    // key, its leaving 1.5 seconds later.
    co_await Seconds(2.6);
    co_await TakePicture("truck");
    co_await Seconds(1.5);
    co_await TakePicture("leaving");
    co_await Reach("Remplir le formulaire");
    co_await TakePicture("won");
    // The parcel's new state has to be there before the tap that asks for it: 2 gives the button
    // to follow it, and 3 below gives "Livré".
    Order("colis", "2");
    co_await Tap("Remplir le formulaire");
    co_await Reach("Suivre le colis");
    co_await TakePicture("parcel");
    Order("colis", "3");
    co_await Tap("Suivre le colis");
    co_await See("Livré");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Cadeaux livrés");
}

/// The next one gets a key, and then does not please any more.
static Task<> GiveUp() {
    co_await GoToCave();
    co_await Tap("Un casque audio");
    co_await Tap("Je le veux");
    co_await Tap("Emballer");
    co_await Tap("Emporter");
    co_await Tap("En route");
    co_await Tap("Mettre la clé");
    co_await Reach("En route");
    co_await Tap("CadeauEnCours/Info");
    co_await Reach("Y renoncer");
    co_await TakePicture("missing");
    // Three questions stand in the way: no to the first two and yes to "Sur" give the gift up, and
    // only then comes "Fin".
    co_await Tap("Info/Non");
    co_await Tap("Retour/Non");
    co_await TakePicture("sure");
    co_await Tap("Sur/Oui");
    co_await Reach("Fin/Oui");
    if (Reaches("Plus/Bouton")) Fail("the shop would lead back to a gift that is given up");
    co_await Tap("Fin/Oui");
    co_await Reach("Cadeaux livrés");
    co_await Tap("Cadeaux livrés");
    co_await Reach("Bas/Droite");
    co_await Seconds(3);
    co_await TakePicture("delivered");
    co_await Tap("Bas/Droite");
    // Only the start of the counter is looked for, so what follows the slash may change.
    co_await See("2/");
    // The width stays and the height changes: at 432 wide, 720 gives a ratio of 0.6, and 960
    // brings back 0.45.
    for (const int height : {720, 960}) {  // wider, and back
        Screen::SetSize(int(Screen::Width()), height);
        co_await Seconds(2);
        co_await TakePicture("resized");
    }
    co_await Tap("Fermer");
    co_await Reach("Cadeaux livrés");
    // For NoKey, which runs next and needs a lock that offers "Chercher une clé" and not "Mettre
    // la clé".
    Order("cles", "0");
}

/// Without a key the way leads to the albums, and back to the same lock.
static Task<> NoKey() {
    co_await GoToCave();
    // GiveUp gave this same gift back, so it has to be chosen, wrapped and taken along from the
    // start again.
    co_await Tap("Un casque audio");
    co_await Tap("Je le veux");
    co_await Tap("Emballer");
    co_await Tap("Emporter");
    co_await Tap("En route");
    co_await Tap("Chercher une clé");
    co_await Reach("Fermer/Bouton");
    co_await Seconds(2);
    co_await TakePicture("albums");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Chercher une clé");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Cadeaux livrés");
}

static const Road road{"cave", "a gift is unlocked, wrapped, carried through its locks, won and delivered; another one is given up", "niveau 8 billes 19 cles 4 gold 50000 tresor 8", {Win, GiveUp, NoKey}, {"[ResolutionUtils]"}};

/// The first lock takes a bronze key, the second one wants silver.
static Task<> FirstLock() {
    co_await OpenHunt();
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Tap("Un ours plus");
    co_await Tap("Je le veux");
    co_await Tap("Emballer");
    co_await Tap("Emporter");
    co_await Tap("En route");
    co_await Tap("Mettre la clé");
    co_await Reach("En route");
    Order("albums", "0");
}

/// A silver key is forged in the albums and flies from there into the lock, once the server has it too.
static Task<> Forge() {
    co_await GoToCave();
    co_await Tap("Un ours plus");
    co_await Tap("En route");
    co_await Tap("Chercher une clé");
    co_await Tap("Bois/Bouton");
    co_await Tap("Forger");
    co_await Reach("Utiliser la clé");
    // The key is forged on the screen, but the server loses it before it is used, so the lock
    // refuses it.
    Order("cles", "0");
    co_await Tap("Utiliser la clé");
    co_await See("Il vous manque des clés");
    // Makes forging possible again, so that the second try gets its key into the lock.
    Order("albums", "0");
    co_await Tap("Chercher une clé");
    co_await Tap("Bois/Bouton");
    co_await Tap("Forger");
    co_await Tap("Utiliser la clé");
    co_await Seconds(0.7);
    co_await TakePicture("flying");
    // One key is not enough for the second lock, which takes two, so it still asks for another.
    co_await Tap("Chercher une clé");
    co_await Reach("Bois/Bouton");
    co_await Tap("Fermer/Bouton");  // without one
    co_await Reach("Chercher une clé");
}

/// Giving up costs more tokens than he has: the shop opens, and closes again over the same gift.
static Task<> ShopFromGivingUp() {
    co_await GoToCave();
    co_await Tap("Un ours plus");
    co_await Tap("En route");
    co_await Tap("CadeauEnCours/Info");
    co_await Tap("Info/Non");
    co_await Tap("Retour/Non");
    co_await Tap("Sur/Oui");
    co_await Seconds(0.5);
    co_await TakePicture("too-dear");
    co_await Tap("Plus/Bouton");
    co_await Reach("Carte/Acheter");
    co_await Tap("Fermer/Bouton");
    // The questions begin again at the first one after the shop, and its yes keeps the gift, so
    // the lock is still waiting.
    co_await Reach("Info/Oui");
    co_await TakePicture("again");
    co_await Tap("Info/Oui");
    co_await Reach("Chercher une clé");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Cadeaux livrés");
}

static const Road keys{"cave_keys", "a key from the forge goes into a gift's lock; giving the gift up leads to the shop", "niveau 8 billes 19 jetons 3 gold 50000 tresor 8 albums 0", {FirstLock, Forge, ShopFromGivingUp}};

/// Below the map of an unfinished treasure path the cave shows what it will hold.
static Task<> SwipeToCave() {
    co_await Tap("Carte/EnCours/Bouton");
    co_await Reach("Courir à l’étape");
    // A rising second number brings up what lies below; the roads that go up from the cave to the
    // mine swipe with a falling one.
    co_await Swipe({0.5f, 0.3f}, {0.5f, 0.75f});
    co_await Tap("Un ours plus");
}

// The treasure path stands at 3 here, which is reason enough; the order at the end gives the next
// task its own reason, and so on down to Checked.
static Task<> Unfinished() {
    co_await OpenHunt();
    co_await SwipeToCave();
    co_await Reach("Compris");
    co_await TakePicture("unfinished");
    co_await Tap("Compris");
    co_await Reach("Cadeaux livrés");
    Order("caverne", "2");
}

/// Whoever has no account is asked for one first.
static Task<> NoProfile() {
    co_await Tap("Menu/Bouton");
    co_await SwipeToCave();
    co_await Tap("Apple");
    co_await Tap("Nouveau");
    co_await Tap("Contenu/Fermer");
    co_await Tap("Remplir mon profil");
    co_await Reach("Cadeaux livrés");
    Order("caverne", "3");
}

// The window is closed without filling anything in, and the cave is still shown behind it.
static Task<> NoAddress() {
    co_await Tap("Menu/Bouton");
    co_await SwipeToCave();
    co_await Reach("Compléter mon profil");
    co_await TakePicture("address");
    co_await Tap("Contenu/Fermer");
    co_await Reach("Cadeaux livrés");
    Order("caverne", "4");
}

static Task<> Checked() {
    co_await Tap("Menu/Bouton");
    co_await SwipeToCave();
    co_await Reach("Voir mon profil");
    co_await TakePicture("checked");
    co_await Tap("Contenu/Fermer");
    co_await Reach("Cadeaux livrés");
}

static const Road closed{"cave_closed", "the cave is closed to a player for each of its reasons", "niveau 8 billes 19 gold 5000 tresor 3", {Unfinished, NoProfile, NoAddress, Checked}};

static Task<> Browse() {
    co_await OpenHunt();
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Reach("Cadeaux livrés");
    co_await Seconds(2);
    for (int swipe = 0; swipe < 3; ++swipe) {
        co_await Swipe({0.5f, 0.3f}, {0.5f, 0.7f});
        co_await Seconds(1.5);
        co_await TakePicture("shelf");
    }
    co_await Tap("Au parcours");
    co_await Reach("Droite");
}

// Looks before each swipe, so a gift already in reach is tapped without moving the shelf. The
// pause lets the shelf come to rest before the next look, and after eight swipes it taps in any
// case.
static Task<> TapBelow(std::string gift) {
    for (int swipe = 0; swipe < 8 && !Reaches(gift); ++swipe) {
        co_await Swipe({0.5f, 0.3f}, {0.5f, 0.5f});
        co_await Seconds(1.5);
    }
    co_await Tap(gift);
}

/// Wherever on the shelf a gift was chosen, and whatever the window's shape, it opens before the player's eyes.
static Task<> ChooseBelow() {
    // 360 by 800 and 432 by 960 have the same shape, 0.45, at different sizes; 432 by 720 is
    // wider, at 0.6.
    struct {
        const char* gift;
        int width, height;
    } const CHOICES[] = {{"Une console", 360, 800}, {"Un vélo", 432, 720}, {"Une télévision", 432, 960}};  // each fits into a narrow phone's window
    co_await GoToCave();
    co_await Reach("Cadeaux livrés");
    for (const auto& [gift, width, height] : CHOICES) {
        Screen::SetSize(width, height);
        co_await Seconds(1);
        co_await TapBelow(gift);
        co_await Tap("Je le veux");
        co_await Tap("Emballer");
        co_await Tap("Emporter");
        co_await Reach("CadeauEnCours/Info");
        co_await TakePicture("chosen");
        // Back to the usual size while the gift is open, which must stay open through it. For the
        // last choice the size is already this one.
        Screen::SetSize(432, 960);
        co_await Seconds(1);
        co_await Reach("CadeauEnCours/Info");
        co_await TakePicture("resized");
        co_await Tap("Fermer/Bouton");
        // Tapped without TapBelow, so a shelf that had jumped back to its top would not have the
        // gift in reach. It opens at once, as it was already chosen.
        co_await Tap(gift);  // the shelf stands where it was
        co_await Reach("CadeauEnCours/Info");
        co_await Tap("Fermer/Bouton");
        co_await Reach(gift);
    }
}

static Task<> GoOnBelow() {
    co_await GoToCave();
    co_await Reach("Cadeaux livrés");
    // Goes on with the television that ChooseBelow left wrapped and taken along, so there is no
    // "Je le veux" here.
    co_await TapBelow("Une télévision");
    co_await Reach("CadeauEnCours/Info");
    co_await Tap("En route");
    co_await Reach("Chercher une clé");
}

static const Road shelf{"cave_shelf", "down the shelf to its end, and from there back to the balls; gifts chosen further down", "niveau 8 billes 19 gold 500000 tresor 8", {Browse, ChooseBelow, GoOnBelow}, {"[ResolutionUtils]"}};

/// The server has no key left, a reply is lost, and at last the game starts anew: the gift is where the server has it.
static Task<> Trouble() {
    co_await OpenHunt();
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Tap("Un casque audio");
    co_await Tap("Je le veux");
    co_await Tap("Emballer");
    co_await Tap("Emporter");
    co_await Tap("En route");
    co_await Reach("Mettre la clé");
    // Only once the lock offers the key: the screen still counts on it when the server has none.
    Order("cles", "0");
    co_await Tap("Mettre la clé");
    co_await See("Il vous manque des clés");
    Order("cles", "4");
    // The way through the albums and back lets the lock offer "Mettre la clé" again.
    co_await Tap("Chercher une clé");
    co_await Reach("Bois/Bouton");
    co_await Tap("Fermer/Bouton");
    // The reply to this key is cut off, and yet the lock must open and the way go on.
    Order("coupe", "0");
    co_await Tap("Mettre la clé");
    co_await Reach("En route");
    Order("erreur", "4001");
    co_await Tap("En route");
    co_await Tap("Mettre la clé");
    co_await Tap("Redémarrer");
    co_await EnterGame();
    co_await GoToCave();
    // No choosing or wrapping after the restart: the gift kept its place behind the first lock,
    // and "En route" leads to the second.
    co_await Tap("Un casque audio");
    co_await Tap("En route");
    co_await Reach("Mettre la clé");
    co_await Tap("Fermer/Bouton");
    co_await Reach("Cadeaux livrés");
}

// The first three texts also stand on the other roads that order error 4001; "partial file" goes
// with the reply that is cut off here.
static const Road trouble{"cave_trouble", "a key is refused, a reply lost, and the game starts anew over a gift", "niveau 8 billes 19 cles 4 gold 50000 tresor 8", {Trouble},
                          {"4001", "minijeu en cours", "ShowErreurServer", "partial file"}};
