#pragma once

struct SDL_Window;

namespace engine {

class Display;

// Shows a display's picture to a person, and tells Input and Device what the person does. The device's screen is as
// large as the window, and minimising it is the phone's pause. There is at most one.
//
// The mouse is a finger, Escape or a pad's back button the back key. The device's clipboard is that of the desktop.
class Window {
 public:
  Window(const std::string& title, int width, int height);  // Throws NotFoundError when there is no desktop.
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;
  ~Window();

  // Shows a message of the desktop until it is closed; no window is needed. Without a desktop nothing happens.
  static void showMessage(const std::string& title, const std::string& text);

  void takeInput();  // Before each frame.
  void show(const Display& display);

  bool closed() const { return closed_; }
  bool minimised() const { return minimised_; }

 private:
  void takeWindowEvent(int event);
  void setMinimised(bool minimised);
  void updateScreenSize() const;
  void readClipboard();

  SDL_Window* window_ = nullptr;
  bool closed_ = false;
  bool minimised_ = false;
  std::string desktopsClipboard_;
};

}  // namespace engine
