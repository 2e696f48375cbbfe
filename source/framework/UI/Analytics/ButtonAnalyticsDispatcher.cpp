/*
 * Subscribes to the button at creation and looks up the view only at each click, so an object
 * moved under another view reports to the new one.
 */
#include "framework/UI/Analytics/ButtonAnalyticsDispatcher.h"

#include "engine/canvas/Button.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Unicode.h"
#include "framework/UI/Analytics/Events.h"

template struct reflect::Class<Aldoran::UI::Analytics::ButtonAnalyticsDispatcher, engine::Component,
                               Aldoran::UI::Analytics::ButtonAnalyticsDispatcherFields>;

namespace Aldoran::UI::Analytics {

void ButtonAnalyticsDispatcher::onCreated() {
  const Ref<Button> button = object().find<Button>();
  button->onClicked.add(this, &ButtonAnalyticsDispatcher::OnButtonClicked);
}

void ButtonAnalyticsDispatcher::OnButtonClicked() {
  const View* view = object().findAbove<View>();
  // Without a view, nothing can pass the event on, so the click isn't reported.
  if (!view) return;
  const Text name = isBlank(_name) ? Text(object().name()) : _name;
  view->LogAnalyticsEvent(ButtonInteractionEvent(name, view->GetViewType().Name, _target));
}

}  // namespace Aldoran::UI::Analytics
