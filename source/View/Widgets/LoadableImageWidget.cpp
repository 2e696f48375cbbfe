/*
 * Loads a sprite in the background and shows a loading widget in the meantime. Both initializers
 * store their source and end in Configure, which stops the earlier load and starts a new one if
 * the widget is active and loading is automatic. The routine SetupImage then waits for the task
 * from GetSpriteAsync and applies its result.
 */
#include "View/Widgets/LoadableImageWidget.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::LoadableImageWidget, engine::Component,
                               Tessarin::LoadableImageWidgetFields>;

namespace Tessarin {
namespace {

// Takes its arguments by value, so that the coroutine keeps its own copies while it waits and
// doesn't depend on the widget's fields.
Task<Ref<Sprite>> TakeSpriteWhenLoaded(Task<> loading, Ref<const SpritesContainer> container, Text name) {
  co_await loading;
  co_return name.empty() ? nullptr : container->GetSprite(name);
}

}  // namespace

void LoadableImageWidget::Initialize(Text spritePath, bool shouldLoadAutomatically,
                                     Ref<MultiSourceSpriteController> spriteController,
                                     bool shouldEnableImageWhenLoaded) {
  _multiSourceSpriteController = std::move(spriteController);
  // GetSpriteAsync prefers the container whenever this task is set, so a widget used with one
  // before would otherwise ignore the controller.
  _loadSpriteTask.reset();
  Configure(std::move(spritePath), shouldLoadAutomatically, shouldEnableImageWhenLoaded);
}

void LoadableImageWidget::InitializeFromSpritesContainer(Text spritePath,
                                                         Ref<const SpritesContainer> spritesContainer,
                                                         Task<> loadSpriteTask) {
  _spritesContainer = std::move(spritesContainer);
  _loadSpriteTask = std::move(loadSpriteTask);
  Configure(std::move(spritePath), true, true);
}

void LoadableImageWidget::Configure(Text spritePath, bool shouldLoadAutomatically,
                                    bool shouldEnableImageWhenLoaded) {
  // Comes first, so that a load for the old path can't set its sprite after the new path is in
  // place.
  Teardown();
  _spritePath = std::move(spritePath);
  _shouldLoadAutomatically = shouldLoadAutomatically;
  _shouldEnableImageWhenLoaded = shouldEnableImageWhenLoaded;
  _isInitialized = true;
  _hasLoadingStarted = false;
  if (object().active()) LoadIfDue();
}

void LoadableImageWidget::LoadIfDue() {
  // Hiding the widget stops its routine, and would leave the spinner turning for ever.
  const bool wasInterrupted = _setupImageCR && _setupImageCR->end() == Routine::End::Stopped;
  // An interrupted load starts again even if automatic loading is off, because it had already been
  // asked for.
  if (wasInterrupted || (_isInitialized && _shouldLoadAutomatically && !_hasLoadingStarted)) LoadSprite();
}

void LoadableImageWidget::LoadSprite() {
  Teardown();
  _setupImageCR = startRoutine(SetupImage());
}

// Clearing the field keeps LoadIfDue from taking a deliberate stop for an interruption.
void LoadableImageWidget::Teardown() { stopRoutine(std::exchange(_setupImageCR, nullptr)); }

Steps LoadableImageWidget::SetupImage() {
  _hasLoadingStarted = true;
  ShowLoading(true, false);
  const Task<Ref<Sprite>> loading = GetSpriteAsync();
  Catch(loading);
  co_yield until([loading] { return loading.done(); });
  // A failed load counts as no sprite: the image keeps the sprite it had, and the loading widget
  // still disappears.
  const Ref<Sprite> sprite = CompletedSuccessfully(loading) ? loading.result() : nullptr;
  if (sprite) _image->setSprite(sprite);
  ShowLoading(false, static_cast<bool>(sprite));
}

Task<Ref<Sprite>> LoadableImageWidget::GetSpriteAsync() const {
  if (_loadSpriteTask) return TakeSpriteWhenLoaded(*_loadSpriteTask, _spritesContainer, _spritePath);
  return _multiSourceSpriteController->GetSpriteWithFallbackAsync(_spritePath, _fallbackSpriteReference);
}

void LoadableImageWidget::ShowLoading(bool isLoading, bool hasSprite) {
  if (_loadingWidget) _loadingWidget->setActive(isLoading);
  // If this option is off, the image's object is left as it is, both during the load and after a
  // failure.
  if (_shouldEnableImageWhenLoaded) _image->object().setActive(hasSprite);
}

}  // namespace Tessarin
