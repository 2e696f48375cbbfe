#pragma once
#include "engine/http/ServerRequest.h"

// Turns a connection into a WebSocket: the client sends an HTTP request with a key, and the server's answer
// proves that it has read the key.
namespace Aldoran::Debug::LiveLink::ServerWebSocket {

std::string WriteUpgradeRequest(const std::string& host, int port, const std::string& key);

// Throws FormatError when the request doesn't ask for a WebSocket.
std::string WriteUpgradeAnswer(const ServerRequest& request);

// Removes the answer from the received bytes. Returns false while a part of it is missing. Throws FormatError
// when the server refuses, or has answered another key.
[[nodiscard]] bool TakeUpgradeAnswer(std::string& received, const std::string& key);

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
