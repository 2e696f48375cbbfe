#pragma once
#include "engine/http/ServerRequest.h"

// How a connection becomes a WebSocket: an HTTP request with a key, and an answer that proves to have read it.
namespace Aldoran::Debug::LiveLink::ServerWebSocket {

std::string WriteUpgradeRequest(const std::string& host, int port, const std::string& key);

// Throws FormatError for a request that asks for something else.
std::string WriteUpgradeAnswer(const ServerRequest& request);

// Takes the answer off what has come in; false while a part of it is missing. Throws FormatError for a refusal,
// and for the answer to another key.
[[nodiscard]] bool TakeUpgradeAnswer(std::string& received, const std::string& key);

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
