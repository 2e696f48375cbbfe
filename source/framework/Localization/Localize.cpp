/*
 * Shows the text of a key in the Label of the same object. Refresh() fetches the text from
 * Provider, applies the letter case and hands it to the label. It runs on start, on a change of
 * the texts, and on enabling when the texts have changed meanwhile.
 */
#include "framework/Localization/Localize.h"

#include "engine/canvas/Label.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Localization {

void Localize::onCreated() { _textComponent = object().find<Label>(); }

void Localize::onEnabled() {
  if (!Provider) return;
  // Changes go unnoticed while disabled: with version 1 shown and the provider at 2, the text is
  // outdated.
  if (_runtimeLocalizationVersion < Provider->GetRuntimeLocalizationVersion()) Refresh();
  Provider->OnLocalizationChanged.add(this, &Localize::Refresh);
}

void Localize::onDisabled() {
  if (Provider) Provider->OnLocalizationChanged.remove(this, &Localize::Refresh);
}

void Localize::Refresh() {
  if (!Provider) return;
  _runtimeLocalizationVersion = Provider->GetRuntimeLocalizationVersion();
  if (!_textComponent) return;
  std::string text = Provider->GetText(_key);
  if (_textModification == TextModification::AllUpperCases) text = upperCase(text, currentCulture());
  if (_textModification == TextModification::AllLowerCases) text = lowerCase(text, currentCulture());
  _textComponent->setText(text);
}

}  // namespace Aldoran::Localization

template struct reflect::Class<Aldoran::Localization::Localize, engine::Component,
                               Aldoran::Localization::LocalizeFields>;
