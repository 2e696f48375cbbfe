/*
 * Decides once a frame which prompt the interaction key uses, and turns clicks into either the
 * listeners' action or a refusal. Each prompt compares its place in line with those of the other
 * interactable prompts, and a shared record of the latest winner delays the mission's goal.
 * Locking the button and failing the conditions are separate: a locked button takes no touches,
 * while an unlocked one with unmet conditions answers with an effect and a speech bubble. The two
 * derived kinds run the base's setup and late update first, then attach themselves to the room's
 * widgets and follow their object.
 */
#include "Game/Missions/Interactive/InteractPromptBase.h"

#include <fmt/format.h>

#include "Game/Characters/Hero.h"
#include "Game/Characters/SpeechBubbleBehaviour.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/Widgets/WorldSpaceTransformFollower.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Scenes.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::InteractPromptBase, engine::Component,
                               Tessarin::InteractPromptBaseFields>;
template struct reflect::Class<Tessarin::InteractButton, Tessarin::InteractPromptBase>;
template struct reflect::Class<Tessarin::FloatingInteractButton, Tessarin::InteractPromptBase,
                               Tessarin::FloatingInteractButtonFields>;

namespace Tessarin {
namespace {

// The latest prompt that the key could use, and the game time at which it last could.
struct LatestNext {
  Ref<const InteractPromptBase> prompt;
  // Minus infinity means that nothing has been next yet, so a goal doesn't wait at the start: no
  // game time is less than minus infinity plus 1.
  float time = -std::numeric_limits<float>::infinity();
};
Static<LatestNext> latestNext;

const CommonRoomContainer* RoomOf(const Ref<LayoutController>& layout) {
  return layout ? layout->GetCommonRoomContainer().get() : nullptr;
}

}  // namespace

// The button is used without a test in the methods below, so it has to be linked. The title, key
// hint, key text and speech bubble are tested and may be absent.
void InteractPromptBase::validate() { LinkRequired(*this, _button, "_button"); }

void InteractPromptBase::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                    Ref<LayoutController>) {
  _localizationProvider = std::move(localizationProvider);
  _mainCamera = Camera::main();
  if (!_mainCamera) LogMissing("Main camera");
  if (_speechBubble) _speechBubble->Initialize(_localizationProvider);
  _button->onClicked.remove(this);  // An object from a pool is initialised again.
  // Without the removal above, one click on a reused prompt would run HandleClick() twice.
  _button->onClicked.add(this, &InteractPromptBase::HandleClick);
  SetIsInteractable(false);
  SetAreConditionsMetForInteraction(true);
  if (_keyHint) _keyHint->setActive(false);
  if (_keyText) _keyText->setText(*KeyName);
  // A template set before this call could only show its key as the title. Setting it again now
  // uses the provider stored above.
  SetInteractPromptTemplate(_template);  // An object of the room has entered its first state before.
}

void InteractPromptBase::onDestroyed() {
  if (_button) _button->removeAllListeners();
}

// Decided once a frame for all, so that one press never uses two things.
void InteractPromptBase::onLateUpdate() {
  // A goal that is still waiting takes part in the others' comparison, but it is behind everything
  // that is no goal, so it doesn't hold those back.
  _isNext =
      IsInteractable() && !IsTooSoonForGoal() &&
      std::ranges::none_of(Scenes::findAll<InteractPromptBase>(), [this](const InteractPromptBase* each) {
        return each != this && each->IsInteractable() && each->GetPlaceInLine() < GetPlaceInLine();
      });
  // Renewed in each frame in which this prompt is next, so the time stays at the last such frame
  // after another takes over.
  if (_isNext) *latestNext = {this, Loop::gameTime()};
  if (_keyHint) _keyHint->setActive(_isNext && !KeyName->empty());
}

// Who presses twice at a crate beside the goal means the crate both times.
bool InteractPromptBase::IsTooSoonForGoal() const {
  constexpr float kSecondsAfterOthers = 1;
  // If a crate was last next at 10.0, the goal is too soon at 10.6 and free from 11.0. Once the
  // goal is itself the latest, it no longer waits, or it would block itself in the following
  // frame.
  return _interactiveObject && _interactiveObject->IsMissionGoal && latestNext->prompt != this &&
         Loop::gameTime() < latestNext->time + kSecondsAfterOthers;
}

// Tuples compare from left to right and false comes before true. So any usable object that is no
// goal beats one whose conditions are unmet, and both beat a goal, however near it is. The
// distance decides only between equals.
std::tuple<bool, bool, float> InteractPromptBase::GetPlaceInLine() const {
  const Hero* hero = _interactiveObject ? _interactiveObject->GetHero() : nullptr;
  if (!hero) return {};
  constexpr float kShareOfDirection = 0.5f;
  const Vec3 way = MathUtils::X0Z(_interactiveObject->transform().position() - hero->transform().position());
  // The smallest value wins. With a level forward vector of length 1, an object 4 m straight ahead
  // gets 4 - 0.5 * 4 = 2, and one 1.5 m straight behind gets 1.5 + 0.75 = 2.25, so the farther one
  // in front is chosen.
  return {_interactiveObject->IsMissionGoal, !_areConditionsMetForInteraction,
          way.length() - kShareOfDirection * dot(way, hero->transform().forward())};
}

void InteractPromptBase::LogMissing(std::string_view what) const {
  logError(fmt::format("{} couldn't find {}.",
                       (_interactiveObject ? _interactiveObject->object() : object()).name(), what));
}

void InteractPromptBase::SetInteractPromptTemplate(Ref<const InteractPromptTemplate> promptTemplate) {
  _template = std::move(promptTemplate);
  // A null template leaves the present title as it is.
  if (!_template) return;
  SetTitleText(_localizationProvider ? Text(_localizationProvider->GetText(_template->TitleKey))
                                     : _template->TitleKey);
}

Text InteractPromptBase::GetTitleText() const { return _titleTextMesh ? _titleTextMesh->text() : Text(); }

void InteractPromptBase::SetTitleText(Text text) {
  if (_titleTextMesh) _titleTextMesh->setText(std::move(text));
}

bool InteractPromptBase::IsInteractable() const { return !_button->locked(); }

// A button that can't be used yet must not block touches: it may be where the player's thumb moves the hero.
void InteractPromptBase::SetIsInteractable(bool isInteractable) {
  _button->setInteractable(isInteractable);
  if (auto* group = _button->object().find<CanvasGroup>()) group->blocksTouches = isInteractable;
}

// This doesn't lock the button. Clicks still arrive, and HandleClick() needs them to refuse.
void InteractPromptBase::SetAreConditionsMetForInteraction(bool areConditionsMetForInteraction) {
  _areConditionsMetForInteraction = areConditionsMetForInteraction;
  GameObjectExtensions::SetAllActive(_activeGameObjectsWhenPromptIsInteractable,
                                     areConditionsMetForInteraction);
  GameObjectExtensions::SetAllActive(_activeGameObjectsWhenPromptIsNotInteractable,
                                     !areConditionsMetForInteraction);
}

void InteractPromptBase::HandleClick() { _areConditionsMetForInteraction ? _onClickEvent() : Refuse(); }

void InteractPromptBase::Refuse() {
  FxHelper::TriggerFX(_wrongInteractionFX, &transform(), transform().position());
  if (_speechBubble) _speechBubble->Show("dialogueBubble_ObjectiveLocked_01", _speechBubbleDuration);
}

void InteractButton::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                Ref<LayoutController> layoutController) {
  InteractPromptBase::Initialize(std::move(localizationProvider), layoutController);
  // The layout was passed to the base as a copy, not moved, because it is still needed here.
  const CommonRoomContainer* room = RoomOf(layoutController);
  if (!room || !room->GetFloorUITransform())
    return LogMissing("a GameScreenCanvasController to attach its interact prompt");
  object().setParent(&room->GetFloorUITransform()->object(), Keep::Local);
}

void InteractButton::onLateUpdate() {
  InteractPromptBase::onLateUpdate();
  if (GetInteractiveObject())
    transform().setPosition(GetInteractiveObject()->transform().position() + _interactPromptOffset);
}

void FloatingInteractButton::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                        Ref<LayoutController> layoutController) {
  InteractPromptBase::Initialize(std::move(localizationProvider), layoutController);
  if (const CommonRoomContainer* room = RoomOf(layoutController); room && room->GetGameUITransform())
    object().setParent(&room->GetGameUITransform()->object(), Keep::World);
  if (_worldSpaceTransformFollower && GetInteractiveObject())
    _worldSpaceTransformFollower->SetAnchor(GetInteractiveObject()->GetInteractPromptAnchor(),
                                            _interactPromptOffset);
}

// A hero behind the object would be hidden by it. The button is moved back to his position and above his
// head.
void FloatingInteractButton::onLateUpdate() {
  InteractPromptBase::onLateUpdate();
  const InteractiveObject* owner = GetInteractiveObject().get();
  const Hero* hero = owner ? owner->GetHero() : nullptr;
  if (!_worldSpaceTransformFollower || !hero || !_mainCamera || !owner->GetInteractPromptAnchor()) return;
  constexpr float kNear = 3.5f, kFar = 5;  // Metres between which it makes way.
  const Vec3 way = MathUtils::X0Z(hero->transform().position() - owner->transform().position());
  // Normalised, so that the dot product below gives metres along the camera's view.
  const Vec3 back = MathUtils::X0Z(_mainCamera->transform().forward()).normalized();
  // The share is 1 up to 3.5 m, 0.5 at 4.25 m and 0 from 5 m on, so the button glides instead of
  // jumping as the hero comes near.
  const float share = MathUtils::Clamp((kFar - way.length()) / (kFar - kNear), 0.f, 1.f);
  // A hero 2 m straight behind the object moves the button back by 2 * 1 = 2 m. One on the
  // camera's side has a negative dot product, which becomes 0. The sum starts from the unchanged
  // offset each frame, so shifts don't add up and the button returns by itself.
  _worldSpaceTransformFollower->SetAnchor(
      owner->GetInteractPromptAnchor(),
      _interactPromptOffset + back * (std::max(dot(way, back), 0.f) * share));
}

}  // namespace Tessarin
