#pragma once
#include <cstdint>

/// What can be held down: the keys of a keyboard, the buttons of a mouse, a finger on the screen.
/// Letters are those written on the key, wherever the keyboard has them.
enum class Key : std::uint8_t {
    None = 0,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Return, Escape, Backspace, Tab, Space,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Home = 74, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    Control = 224, Shift, Alt,
    MouseLeft = 240, MouseRight, MouseMiddle,
    Finger,  ///< any finger
};
