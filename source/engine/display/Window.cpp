#include "engine/display/Window.h"

#include <SDL2/SDL.h>

#include "engine/device/Device.h"
#include "engine/display/Display.h"
#include "engine/display/WindowInput.h"
#include "engine/text/Utf8.h"

namespace engine {

Window::Window(const std::string& title, int width, int height) {
  const bool hasX11 = std::getenv("DISPLAY") != nullptr,
             hasWayland = std::getenv("WAYLAND_DISPLAY") != nullptr;
  if (!hasX11 && !hasWayland) throw NotFoundError("neither DISPLAY nor WAYLAND_DISPLAY is set");
  // Left to itself, SDL would fall back to a window that nobody sees.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, !hasWayland ? "x11" : hasX11 ? "x11,wayland" : "wayland");
  // The program handles Ctrl-C itself.
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  // A click that gives the window the focus counts as a touch too.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  // SDL would load OpenGL just to copy the pixels.
  if (hasX11) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");

  if (SDL_Init(SDL_INIT_VIDEO) == 0)
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_RESIZABLE);
  if (!window_) {
    const std::string reason = SDL_GetError();
    SDL_Quit();
    throw NotFoundError("the desktop can't be reached: " + reason);
  }
  // The game can be played without pads, so a failure doesn't matter.
  SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
  SDL_SetWindowMinimumSize(window_, 320, 180);
  updateScreenSize();
}

Window::~Window() {
  SDL_DestroyWindow(window_);
  SDL_Quit();
}

void Window::showMessage(const std::string& title, const std::string& text) {
  // SDL draws it in the environment's locale, and without a usable one the text ends at its first umlaut.
  setenv("LC_ALL", "C.UTF-8", /*overwrite=*/1);
  if (std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"))
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

void Window::takeInput() {
  if (Device::clipboard != pasted_)
    SDL_SetClipboardText(Device::clipboard.c_str());  // The player has copied it.
  Device::clipboard = pasted_ = "";
  for (SDL_Event event; SDL_PollEvent(&event);) {
    if (event.type == SDL_QUIT)
      closed_ = true;
    else if (event.type == SDL_WINDOWEVENT)
      takeWindowEvent(event.window.event);
    else
      takeInputEvent(event);
  }
}

void Window::takeInputEvent(const SDL_Event& event) {
  if (pastes(event)) readClipboard();
  passToInput(event);
}

// Called only when the player pastes. The text comes from the program in which it was copied. If that hangs, SDL waits
// for a second and then empties the clipboard.
void Window::readClipboard() {
  const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  if (text) Device::clipboard = pasted_ = mendedUtf8(text.get());
}

void Window::takeWindowEvent(int event) {
  switch (event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: return updateScreenSize();
    case SDL_WINDOWEVENT_MINIMIZED: return setMinimised(true);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED: return setMinimised(false);
    case SDL_WINDOWEVENT_FOCUS_GAINED: return Device::notify(DeviceNotice::FocusGained);
    case SDL_WINDOWEVENT_FOCUS_LOST: return Device::notify(DeviceNotice::FocusLost);
    default: return;
  }
}

void Window::setMinimised(bool minimised) {
  if (std::exchange(minimised_, minimised) != minimised)
    Device::notify(minimised ? DeviceNotice::Paused : DeviceNotice::Resumed);
}

void Window::updateScreenSize() const {
  int width = 0, height = 0;
  SDL_GetWindowSize(window_, &width, &height);
  Device::facts().setScreenSize(width, height);
}

void Window::show(const Display& display) {
  const auto [width, height, values] = display.pixels();
  SDL_Surface* picture =
      SDL_CreateRGBSurfaceWithFormatFrom(values.data(), width, height, 32, 4 * width, SDL_PIXELFORMAT_RGB888);
  SDL_BlitSurface(picture, nullptr, SDL_GetWindowSurface(window_), nullptr);
  SDL_FreeSurface(picture);
  SDL_UpdateWindowSurface(window_);
}

}  // namespace engine
