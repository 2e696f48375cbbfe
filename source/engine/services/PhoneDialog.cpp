#include "engine/services/PhoneDialog.h"

#include "engine/assets/AssetUse.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<engine::PhoneDialog, engine::Component, engine::PhoneDialogFields>;

namespace engine {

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
  yes_->onClicked.add(this, [this] { answer(true); });
  no_->onClicked.add(this, [this] { answer(false); });
}

void PhoneDialog::answer(bool isYes) {
  answer_.complete(isYes);
  object().destroy();
}

}  // namespace engine
