#pragma once

namespace Tessarin {

// Stores the client's copy of one kind of state part.
template <class TPart>
class IServerDataReceiver {
 public:
  virtual ~IServerDataReceiver() = default;

  virtual void UpdateData(const TPart& receivedData) = 0;
  virtual void DeleteData(const TPart& receivedData) = 0;

  Event<> OnDataUpdated;
};

// Because answers can overtake each other, a part replaces only one whose version isn't higher. Returns true
// when it was stored.
template <class TPart>
bool StoreUnlessOlder(Map<TPart>& parts, std::string_view key, const TPart& received) {
  const TPart* held = parts.find(key);
  if (held && received.version < held->version) return false;
  parts[key] = received;
  return true;
}

// Logs a warning and nothing more, because the backend may have newer content than the device. The rest of
// the answer is still used.
inline void WarnOfUnknownDefinition(std::string_view kind, std::string_view id) {
  logWarning("The backend names the " + std::string(kind) + " '" + std::string(id) +
             "', which the content doesn't know");
}

}  // namespace Tessarin
