#pragma once
#include <string>
#include <vector>

#include "engine/core/Task.h"
#include "engine/math/Vector.h"

class ServeurLocal;

/// `visite FOLDER ROAD` plays like a player with one finger, who knows only what can be seen and touched. To add a road,
/// write a file below tests/visite/roads; the build finds it:
///
///     static Task<> Play() {
///         co_await Tap("Droite");  // an object's name, or a text on the screen
///         co_await Settle();
///     }
///     static const Road road{"launch", "one ball into the money box", "niveau 2 billes 19 issue tirelire", {Play}};
///
/// The player is a row of the local server's orders (add yours in server/Ordres.cpp; of several rows between bars the seed
/// draws one) and stands on the home screen when Play begins. Each further function plays after the game was closed and
/// opened again; one that the game itself interrupts so begins anew. At the end the balances on the screen are compared with
/// the server's. All the time the home view may keep nothing that belongs to what came before. Pictures are in FOLDER/ROAD.
struct Road {
    std::string name, about;
    std::string player;  ///< empty: a new one who has never seen the game; the road begins with its first screen
    std::vector<Task<> (*)()> acts;
    std::vector<std::string> expected = {};  ///< parts of error lines that this road provokes

    Road(std::string name, std::string about, std::string player, std::vector<Task<> (*)()> acts, std::vector<std::string> expected = {});
    static std::vector<const Road*>& All();
};

// What a finger does. WHAT is an object's name, "Parent/Name" when there are several, or a text as the French screen
// shows it, or a part of it; it is found in any language. Each waits until it can be done, and ends the road when that takes too long.

constexpr double PATIENCE = 60;  ///< seconds of play

Task<> Tap(std::string what, double patience = PATIENCE);
Task<> LongPress(std::string what, double seconds);
Task<> Drag(std::string what, Vec2 by);    ///< by shares of the screen's width and height; swipes are short and fast
Task<> Swipe(Vec2 from, Vec2 to);          ///< places as shares of the screen, from its lower left corner
Task<> Scroll(std::string list, std::string to);  ///< upright, until that can be touched
Task<> Type(std::string text);             ///< into the field that was tapped; "\b" takes a letter away

// What eyes do

Task<> See(std::string what, double patience = PATIENCE);
Task<> Reach(std::string what, double patience = PATIENCE);  ///< until it can be touched
Task<> Gone(std::string what, double patience = PATIENCE);
Task<> Rest(double patience = PATIENCE);  ///< until no request is under way, no counter rolls and what can be touched stays
Task<> TakePicture(std::string name);     ///< besides those of the screens, which are taken at each tap
bool Sees(const std::string& what);
bool Reaches(const std::string& what);

Task<> EnterGame();  ///< from the first screen to the home screen, and a new player to free play
Task<> ReachHome();  ///< no further than where the mascot begins
Task<> Settle();     ///< presses what the game offers, such as a new level, until the next ball can go
Task<> LaunchForAttack(std::string gain = "");  ///< a ball wins an attack, whose chest holds so many cents; -1: a shield
Task<> OpenHunt();   ///< the panel of the treasure hunt, to a player who is first told what it is about

// Besides the game

void Order(const std::string& name, const std::string& value = "1");  ///< to the local server
Task<> Leave(double seconds);  ///< the game is minimised for so long
void CloseFor(double seconds); ///< between the end of this function and the next one, when it is opened again
void PlayOn(const std::string& device);  ///< the functions after this one; each device has its own player
void Kill();     ///< at the end of this function the game is closed without saving or sending anything
void KillNow();  ///< the same at once; it is opened again, and this function begins anew
[[noreturn]] void Fail(const std::string& why);
