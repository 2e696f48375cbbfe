/*
 * Filters messages, puts the logger's colour, id and tag in front of them and passes them to the
 * log handler. CanWrite() is asked before the handler is used, as there may be none.
 */
#include "framework/Logger/BaseLogger.h"

namespace Aldoran::Logger {

void BaseLogger::SetId(const std::string& id) {
  if (id == _id) return;
  // The id is replaced before the event, so listeners that ask the logger get the new one.
  const std::string oldId = std::exchange(_id, id);
  OnIdChanged(*this, oldId, id);
}

std::string BaseLogger::GetColorTag() const {
  return _color ? "<color=#" + _color->hexDigits() + ">●</color> " : "";
}

void BaseLogger::Log(LogType type, std::string_view tag, const Text& message, const Tracked* context) {
  if (!CanWrite() || !IsLogTypeAllowed(type)) return;
  std::string text = message ? std::string(message) : "Null";
  // The message goes in as a value, so braces in it aren't read as places of the format.
  const auto write = [&](std::string_view format, const std::vector<std::string>& arguments) {
    _logHandler->logFormat(type, context, format, arguments);
  };
  // For the message "Full", an id "Shop" and a tag "Cart" give "[Shop - Cart] Full", the id alone
  // "[Shop] Full", and the tag alone "Cart: Full".
  if (_id.empty() && tag.empty()) return write("{0}{1}", {GetColorTag(), text});
  if (_id.empty()) return write("{0}{1}: {2}", {GetColorTag(), std::string(tag), text});
  if (tag.empty()) return write("{0}<b>[{1}]</b> {2}", {GetColorTag(), _id, text});
  write("{0}<b>[{1} - {2}]</b> {3}", {GetColorTag(), _id, std::string(tag), text});
}

void BaseLogger::logFormat(LogType type, const Tracked* context, std::string_view format,
                           std::span<const std::string> arguments) {
  if (!CanWrite() || !IsLogTypeAllowed(type)) return;
  const std::string start = GetColorTag() + (_id.empty() ? "" : "<b>[" + _id + "]</b> ");
  // The start adds no values, so the caller's {0} still means the first argument.
  _logHandler->logFormat(type, context, start + std::string(format), arguments);
}

void BaseLogger::logException(const std::exception_ptr& error, std::string_view what,
                              const Tracked* context) {
  if (CanWrite() && IsLogEnabled()) _logHandler->logException(error, what, context);
}

}  // namespace Aldoran::Logger
