#include "player/ScriptedPlayer.h"

#include "View/Tutorial/CallToActionAnimation.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/TextInput.h"
#include "engine/input/EditKey.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Unicode.h"
#include "player/Screen.h"

namespace player {
namespace {

using namespace engine;

constexpr double readingSeconds = 1;

// The text keys of the buttons that lead forward, the best one first.
constexpr std::array waysOn{"btn_Retry",         "btn_mandatory_gdpr_consent_continue",
                            "btn_Download",      "btn_ResumeMission",
                            "btn_Continue",      "btn_OK",
                            "btn_UpdateLater",   "btn_Close",
                            "btn_Skip",          "btn_MissOut",
                            "unlock_button_map", "unlock_button_next",
                            "btn_RateAppLater",  "btn_OpenCrate",
                            "btn_Collect",       "btn_Confirm"};

// A view that opens by itself on the map. He looks at it and goes back.
struct Interruption {
  const char* title;
  const char* wayBack;
};
constexpr std::array interruptions{Interruption{"calendar_title", "arrow-left"},
                                   Interruption{"news_title", "arrow-left"},
                                   Interruption{"sale_title", "close"}};

struct WayOn {
  std::string label;
  Vec2 point;
};

constexpr const char* pointedAt = "what the tutorial points at";

// Returns where the hand of the tutorial points. In a fight he ignores it.
std::optional<Vec2> findPointedAt() {
  if (Battlefield::heroHealth()) return std::nullopt;
  for (const Tessarin::PointingHand* hand : Scenes::findAll<Tessarin::PointingHand>())
    if (const auto* button = hand->object().findAbove<Button>())
      if (const auto point = Screen::findTouchPoint(button->object())) return point;
  return std::nullopt;
}

// Returns the field in which he has to type his name, unless somebody has already begun to type one.
const TextInput* findFieldToFill() {
  constexpr std::size_t shortestName = 4;
  const char* const refusals[] = {"error_NameUnavailable_desc", "error_NameLength_desc",
                                  "error_CharacterUnavailable_desc"};
  const bool isRefused =
      std::ranges::any_of(refusals, [](const char* key) { return Screen::shows(Screen::wording(key)); });
  for (const TextInput* field : Scenes::findAll<TextInput>()) {
    const bool isWrong =
        toUtf16(field->text()).size() < shortestName || (isRefused && field->text() != "Marlow");
    if (isWrong && Screen::findTouchPoint(field->object())) return field;
  }
  return nullptr;
}

// Returns where to touch the slider on which he has to set his age, as long as it shows that of a child.
std::optional<Vec2> findAgeToSet() {
  constexpr float minimumAge = 13;
  if (!Screen::shows(Screen::wording("ageGate_popup_title"))) return std::nullopt;
  for (const Slider* slider : Scenes::findAll<Slider>())
    if (const auto point = Screen::findTouchPoint(slider->object()); point && slider->value() < minimumAge)
      return point;
  return std::nullopt;
}

std::optional<WayOn> findWayOn(bool wasLed) {
  if (Screen::texts().empty()) return std::nullopt;
  if (const TextInput* field = findFieldToFill())
    return WayOn{"the field for his name", *Screen::findTouchPoint(field->object())};
  if (const auto point = findAgeToSet()) return WayOn{"the slider for his age", *point};
  if (const auto point = findPointedAt()) return WayOn{pointedAt, *point};
  for (const char* key : waysOn) {
    std::string label = Screen::wording(key);
    if (const auto point = Screen::findButton(label)) return WayOn{std::move(label), *point};
  }
  for (const auto& [title, wayBack] : interruptions)
    if (const auto back = Screen::findIconButton(wayBack); back && Screen::shows(Screen::wording(title)))
      return WayOn{title, *back};
  const auto back = wasLed ? Screen::findIconButton("arrow-left") : std::nullopt;
  return back ? std::optional(WayOn{"back", *back}) : std::nullopt;
}

}  // namespace

void ScriptedPlayer::act() {
  if (!thumbs_.isTapping()) {
    fighter_.act();
    read();
  }
  thumbs_.move();
}

void ScriptedPlayer::rest() {
  thumbs_.lift();
  thumbs_.move();
}

void ScriptedPlayer::read() {
  if (!glances_.isDue() && wanted_.empty()) return;
  if (const TextInput* field = findFieldToFill(); field && field->focused()) {
    // Somebody may have begun a name.
    return Input::type(typedAs(EditKey::SelectAll) + std::u32string(U"Marlow"));
  }
  const std::optional<WayOn> wayOn = findWayOn(wasLed_);
  if (!wayOn || wayOn->label != wanted_) {
    wanted_ = wayOn ? wayOn->label : "";
    wantedSince_ = Loop::exactRealTime();
  } else if (Loop::exactRealTime() - wantedSince_ >= readingSeconds) {
    if (wanted_ == pointedAt) wasLed_ = true;
    onPress(std::exchange(wanted_, {}));
    thumbs_.tap(wayOn->point);
  }
}

}  // namespace player
