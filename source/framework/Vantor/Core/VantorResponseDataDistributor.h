#pragma once

namespace Aldoran::Vantor::Core {

// Keeps a copy of some of the player's data on the server, such as the wallet. The data is in the backend's
// JSON format.
class IVantorDataHandler {
 public:
  virtual ~IVantorDataHandler() = default;
  virtual void ReceiveUpdatedData(const Json& data) = 0;
  virtual void ReceiveDeletedData(const Json& data) = 0;
};

// Receives the data that the game's own part of the backend adds to answers.
class IGameSpecificDataHandler {
 public:
  virtual ~IGameSpecificDataHandler() = default;
  virtual void ReceiveData(const Json& data) = 0;
};

// Tells the handlers which data on the server any request has changed. Use the one of VantorCore.
//
// Handlers are Tracked objects. They may be added and removed at any time, also while data is distributed. An
// error of a handler is logged, and the others are still called.
class VantorResponseDataDistributor {
 public:
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

  // The name is one of VantorResponseData, or one that only the game knows.
  void RegisterVantorDataHandler(const std::string& dataName, IVantorDataHandler& handler);
  void UnregisterVantorDataHandler(const std::string& dataName, IVantorDataHandler& handler);
  void RegisterGameSpecificDataHandler(IGameSpecificDataHandler& handler);
  void UnregisterGameSpecificDataHandler(IGameSpecificDataHandler& handler);

  // Updated data comes before deleted data.
  void Distribute(const Map<Json>& updatedData, const Map<Json>& deletedData, const Json& gameSpecificData);

 private:
  template <class THandler>
  using Handlers = std::vector<Ref<THandler>>;

  void DistributeChanges(const Map<Json>& changes, void (IVantorDataHandler::*receive)(const Json&));
  template <class THandler>
  void CallAll(Handlers<THandler> handlers, void (THandler::*receive)(const Json&), const Json& data);

  std::shared_ptr<IAldoranLogger> _logger;  // Null stands for the program's own log.
  std::map<std::string, Handlers<IVantorDataHandler>, std::less<>> _dataHandlers;
  Handlers<IGameSpecificDataHandler> _gameSpecificDataHandlers;
};

}  // namespace Aldoran::Vantor::Core
