/*
 * Pairs a plain data struct, whose static type names the event, with a class that fills it through
 * BaseEvent. Code that logs an event only constructs the class.
 */
#pragma once
#include "framework/UI/View.h"
#include "framework/Vantor/Analytics/IEvent.h"

// The analytics events of views and buttons.
namespace Aldoran::UI::Analytics {

using Vantor::Analytics::BaseEvent;
using Vantor::Analytics::EventType;

struct ViewDisplayEventData {
  static constexpr EventType type{"aldoran_menu_display", 0};
  std::string action;  // "open", "update", "close".
  std::string menu_source;
  std::string menu_name;
  std::string context_id;
  std::string context_type;
};
class ViewDisplayEvent final : public BaseEvent<ViewDisplayEventData> {
 public:
  ViewDisplayEvent(const View& view, ViewDisplayAction action, const std::optional<ViewContext>& context);
  ViewDisplayAction GetAction() const { return _action; }

 private:
  // Kept beside the text in the data, so that GetAction() can return the enum value without
  // parsing.
  ViewDisplayAction _action;
};

struct ButtonInteractionEventData {
  static constexpr EventType type{"aldoran_button_interaction", 0};
  Text button_name;
  Text menu_name;
  std::string target;  // Where the click leads.
};
class ButtonInteractionEvent final : public BaseEvent<ButtonInteractionEventData> {
 public:
  // The braces fill ButtonInteractionEventData by position. Since button_name and menu_name have
  // the same type, a changed order there would swap them without an error.
  ButtonInteractionEvent(Text buttonName, Text menuName, const Text& target = {})
      : BaseEvent({std::move(buttonName), std::move(menuName), target}) {}
};

}  // namespace Aldoran::UI::Analytics
