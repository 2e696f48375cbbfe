#pragma once

union SDL_Event;
struct SDL_Window;

namespace engine {

class Display;

// Shows a display's picture to a person, and passes what he does on to Input and Device. The device's screen
// is as large as the window, and minimising the window is the phone's pause. There is at most one.
//
// The mouse is a finger; Escape and a pad's back button are the back key. What the player copies goes to the
// desktop's clipboard, and what he pastes comes from there.
class Window {
 public:
  Window(const std::string& title, int width, int height);  // Throws NotFoundError when there is no desktop.
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;
  ~Window();

  // Shows a message box until it is closed. It needs no window. Without a desktop it does nothing.
  static void showMessage(const std::string& title, const std::string& text);

  void takeInput();  // Call it before each frame.
  void show(const Display& display);

  bool closed() const { return closed_; }
  bool minimised() const { return minimised_; }

 private:
  void takeWindowEvent(int event);
  void takeInputEvent(const SDL_Event& event);
  void setMinimised(bool minimised);
  void updateScreenSize() const;
  void readClipboard();

  SDL_Window* window_ = nullptr;
  bool closed_ = false;
  bool minimised_ = false;
  std::string pasted_;  // The text that the device's clipboard has got from the desktop for this frame.
};

}  // namespace engine
