/*
 * Puts up an instantiated template as a yes-or-no question and keeps the asking coroutine waiting
 * until a button or the back key calls answer(). Each dialogue enters openDialogs when created and
 * leaves it when destroyed, so the frame hook can give the key to the newest one.
 */
#include "engine/services/PhoneDialog.h"

#include "engine/assets/AssetUse.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/input/TakeKey.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<engine::PhoneDialog, engine::Component, engine::PhoneDialogFields>;

namespace engine {

static std::vector<PhoneDialog*> openDialogs;  // The last one lies on top.

const LoopHook PhoneDialog::atFrame_(LoopPlace::InputActions, &PhoneDialog::takeBackKey);

void PhoneDialog::takeBackKey() {
  // The key is only asked for while a dialogue is open; otherwise it is left alone.
  if (!openDialogs.empty() && takeKey(Key::Escape)) openDialogs.back()->answer(false);
}

Task<bool> PhoneDialog::ask(std::string templateFile, std::string subject) {
  if (templateFile.empty()) co_return true;
  const AssetUse file = AssetUse::of(templateFile);
  SceneObject& shown = instantiate(*file.get<SceneObject>());
  shown.surviveSceneLoads();
  const Ref<PhoneDialog> dialog = shown.find<PhoneDialog>();
  dialog->subject_->setText(subject);
  co_return co_await dialog->answer_.task();
}

void PhoneDialog::onCreated() {
  openDialogs.push_back(this);
  yes_->onClicked.add(this, [this] { answer(true); });
  no_->onClicked.add(this, [this] { answer(false); });
}

void PhoneDialog::onDestroyed() { std::erase(openDialogs, this); }

void PhoneDialog::answer(bool isYes) {
  // The answer goes out before the destruction, since answer_ belongs to the dialogue.
  answer_.complete(isYes);
  object().destroy();
}

}  // namespace engine
