#pragma once
#include "engine/frame/Static.h"
#include "engine/input/Input.h"

union SDL_Event;

namespace engine {

// Tells Input of an event of the mouse, the keyboard or a game pad. Other events are ignored.
void passToInput(const SDL_Event& event);

// Where a key or a pad's button also touches the screen while it is held; none for most of them.
inline Static<std::function<std::optional<Vec2>(Key)>> touchPointOfKey;

}  // namespace engine
