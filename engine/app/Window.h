#pragma once
#include <functional>
#include <memory>
#include <string>

enum class WindowEvent;

/// The program's window with its graphics context, or a picture in memory where there is no display.
class Window {
public:
    /// Throws a Failure when not even a picture in memory can be had.
    Window(const std::string& title, int width, int height, bool hidden);
    ~Window();
    Window(const Window&) = delete;

    /// Passes input on and tells the rest.
    void TakeEvents(const std::function<void(WindowEvent)>& tell);
    void Show();  ///< the frame that was drawn
    bool IsMinimised() const;
    void ComeToFront();
    /// Frames a second that the display shows; the window waits for it. 0 when it does not wait.
    int Rate() const { return rate_; }

private:
    void TakeSize();

    struct Native;
    std::unique_ptr<Native> native_;
    bool hasDisplay_ = true;
    int rate_ = 0;
};
