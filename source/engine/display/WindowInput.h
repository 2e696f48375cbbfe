#pragma once
#include "engine/frame/Static.h"
#include "engine/input/Input.h"

union SDL_Event;

namespace engine {

// Passes an event of the mouse, the keyboard or a game pad on to Input. Other events are ignored.
void passToInput(const SDL_Event& event);

// Returns whether the event is the key that pastes.
bool pastes(const SDL_Event& event);

// Returns the point of the screen that is touched while this key or pad button is held; nullopt for most of
// them.
inline Static<std::function<std::optional<Vec2>(Key)>> touchPointOfKey;

// Lifts the touch of a held key, and touches the point that belongs to the key now.
void touchAgain(Key key);

}  // namespace engine
