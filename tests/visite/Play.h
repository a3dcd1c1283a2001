#pragma once
#include <set>

#include "tests/visite/Road.h"

// The frame's own side of a road: what its files share.

/// The road that plays, and the options that are not the game's.
struct Played {
    const Road* road = nullptr;
    std::string folder;  ///< of its pictures and data
    std::string language = "fr";
    int seed = 1;
    double minutes = 5;
    bool hunts = false;
    bool jolts = false;
    int slip = 8;  ///< pixels of a window 960 high that a finger may move while it taps
    double seconds = 0;  ///< of play until now, through all starts of the game
};
const Played& Playing();

/// A road's French words as the device's language may show them.
const std::vector<std::string>& OnScreen(const std::string& french);

void Say(const std::string& what);  ///< a line with the time of play
ServeurLocal& Server();

/// What would answer a finger now.
struct Target {
    std::string name;
    Vec2 at;  ///< in pixels
    bool operator==(const Target& o) const { return name == o.name; }
};
std::vector<Target> Touchable();
Task<> TapAt(Vec2 pixel);  ///< it slips a little, as any finger
Task<> Move(Vec2 from, Vec2 to, double seconds);  ///< a finger, in pixels

bool IsHidden(Vec2 pixel);  ///< what answers a finger there: the frame looks the same without it
std::set<std::string> SeenNow();           ///< all objects of which something is on the screen: "Name" and "Parent/Name"
std::string ScreenName();                  ///< of the dialog, pop-up or view in front
Task<> PictureOfScreen(std::string tapped);  ///< once for each

/// Tells each time when much of the screen changes without a movement.
Task<> WatchJolts(void (*tell)(const std::string& jolt));

// Where he stands

bool IsHome();            ///< the home view waits for the next ball; albums and mini-games stand over the same view
bool RestsElsewhere();    ///< on the map, in the cave, albums, shop or the hunt's panel, and nothing moves
bool IsExplained();       ///< a bubble or a table lies over the page until the next tap
bool CanGoOn();           ///< on any screen: something that leads on would take a tap

// What is wrong now; empty when all is right

std::string Leftovers();  ///< where he rests, and in mini-games: what should not be there, or is missing
std::string Covered();    ///< on any screen: buttons at whose place one that lies behind them answers
std::string Wrong();      ///< besides leftovers, what the player has, where screen, game and server do not agree about it
Task<> Compare();         ///< waits until nothing is wrong
