// What the backend answers: in the first line the content type, then the text.
#include "../framework/NetworkService/FinishedOperation.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "framework/Vantor/Core/VantorRequestConverter.h"

using namespace Aldoran;
using namespace Aldoran::Network;

enum class Rarity { Common, Rare };
// Has an optional enum, a number, free JSON and an item within an item, so that answers reach
// different kinds of conversion.
struct Item {
  Text name;
  std::optional<Rarity> rarity;
  float price = 0;
  Shared<Item> next;
  Json data;
};
struct GetItems {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/items"};
  using Success = List<Item>;
};

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string_view all(reinterpret_cast<const char*>(data), size);
  // Without a line break, find gives npos; then the whole input is the content type and the text
  // below is empty.
  const std::size_t line = std::min(all.find('\n'), size);
  FinishedOperation operation;
  std::ignore = operation.headers.addLine("Content-Type: " + std::string(all.substr(0, line)));
  operation.data = all.substr(std::min(line + 1, size));
  // An odd size makes it a failed operation, so the same bytes can also be read as an error.
  if (size % 2) operation.errorType = ErrorType::Http;

  const Wrapper::FieldJsonSerializer serializer;
  DefinitionOf<GetItems> definition;
  Vantor::Core::VantorRequestConverter().ConvertResponse(operation, definition, serializer);
  // Whatever was accepted as a success must be writable, and readable again.
  if (const auto* items = definition.GetSuccess()) {
    const auto text = serializer.TrySerialize(*items);
    if (!text || !serializer.TryDeserialize<List<Item>>(text->view())) std::abort();
  }
  return 0;
}
