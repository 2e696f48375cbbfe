// What a client sends to the local backend. Whatever it is, the backend answers it or says what is wrong.
#include "backend/Backend.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static backend::Backend backend;
  static const std::string cookie =
      *backend.answer({.method = "POST", .path = "/auth/login/guest"}).headers.find("Set-Cookie");
  engine::consoleLog().prints = false;
  std::string received(reinterpret_cast<const char*>(data), size);
  try {
    while (auto request = engine::takeRequest(received, 100'000)) {
      if (!request->headers.find("Cookie")) request->headers.set("Cookie", cookie);
      if (backend.answer(*request).status == 500) std::abort();
    }
  } catch (const engine::RefusedRequest&) { return 0; }
  return 0;
}
