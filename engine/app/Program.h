#pragma once
#include <initializer_list>
#include <string>

struct Declarations;

/// The whole program: started, run, and started again inside one process.
class Program {
public:
    /// Runs with the command line's options (--help lists them) and returns the exit code. START is the game; it is not
    /// called when the options open something else.
    static int Run(int argumentCount, char** arguments, std::initializer_list<const Declarations*> declared, void (*start)());

    /// The link with which the system opened the program (--link), also when it runs already; once, else empty.
    static std::string TakeLink();

    /// Whether frames go on while the window is minimised. At first they do not.
    static void SetRunInBackground(bool run);

    /// Ends the program after this frame.
    static void Quit();
    /// Starts it again after this frame: all objects go, and all static state is as at the first start.
    static void Restart();

    /// Makes the classes known and sets static state to its start values. Tests call it by themselves.
    static void Load(std::initializer_list<const Declarations*> declared);
    /// Ends every object and running method.
    static void Unload();
};
