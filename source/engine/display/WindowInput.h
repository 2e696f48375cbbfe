#pragma once

union SDL_Event;

namespace engine {

// Tells Input of an event of the mouse, the keyboard or a game pad. Other events are ignored.
void passToInput(const SDL_Event& event);

}  // namespace engine
