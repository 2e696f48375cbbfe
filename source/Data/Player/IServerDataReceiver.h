#pragma once

namespace Tessarin {

// Keeps the client's copy of one kind of state part.
template <class TPart>
class IServerDataReceiver {
 public:
  virtual ~IServerDataReceiver() = default;

  virtual void UpdateData(const TPart& receivedData) = 0;
  virtual void DeleteData(const TPart& receivedData) = 0;

  Event<> OnDataUpdated;
};

// Answers can overtake each other, so a part only replaces one whose version isn't higher. True when it was stored.
template <class TPart>
bool StoreUnlessOlder(Map<TPart>& parts, std::string_view key, const TPart& received) {
  const TPart* held = parts.find(key);
  if (held && received.version < held->version) return false;
  parts[key] = received;
  return true;
}

// The backend may be ahead of the content on the device. That is no reason to refuse the rest of its answer.
inline void WarnOfUnknownDefinition(std::string_view kind, std::string_view id) {
  logWarning("The backend names the " + std::string(kind) + " '" + std::string(id) +
             "', which the content doesn't know");
}

}  // namespace Tessarin
