/*
 * Turns a view, an action and an optional context into the data of a display event.
 */
#include "framework/UI/Analytics/Events.h"

namespace Aldoran::UI::Analytics {

namespace {

const char* NameOf(ViewDisplayAction action) {
  switch (action) {
    case ViewDisplayAction::Open: return "open";
    case ViewDisplayAction::Update: return "update";
    case ViewDisplayAction::Close: return "close";
  }
  // A value without a case gives an empty action.
  return "";
}

}  // namespace

ViewDisplayEvent::ViewDisplayEvent(const View& view, ViewDisplayAction action,
                                   const std::optional<ViewContext>& context)
    : _action(action) {
  Data.action = NameOf(action);
  Data.menu_name = view.GetViewType().Name;
  // Without a context, only the action and the view's name are filled in.
  if (!context) return;
  Data.menu_source = context->Source;
  Data.context_id = context->ContextId;
  Data.context_type = context->ContextType;
}

}  // namespace Aldoran::UI::Analytics
