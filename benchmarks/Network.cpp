/*
 * Sends the same request once with the bare HTTP client and once through a session of the network
 * service, so the difference is the framework's share. send1000() runs the server and the loop. A
 * benchmark passes it a function that starts one request and returns another that tells whether it
 * is done.
 */
#include <benchmark/benchmark.h>

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpServer.h"
#include "framework/NetworkService/NetworkConfig.h"
#include "framework/NetworkService/NetworkService.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "framework/NetworkService/Wrapper/WebRequestOperationProvider.h"

// The time that the framework adds to an HTTP request. Both benchmarks send 1,000 requests, 50 at a time, to
// a server in this program.
namespace Aldoran::Network {
namespace {

using IsDone = std::function<bool()>;

void send1000(benchmark::State& state, const std::function<IsDone(const std::string& url)>& send) {
  Loop::reset();
  const HttpServer server([](const ServerRequest&) {
    return ServerAnswer{.headers = {{"Content-Type", "application/json"}},
                        .body = R"({"currency": "gems", "balance": 5})"};
  });
  for (auto _ : state) {
    for (int batch = 0; batch < 20; ++batch) {
      // The next batch starts when the whole batch before it is done, so at most 50 requests are
      // under way.
      std::vector<IsDone> running(50);
      std::ranges::generate(running, [&] { return send(server.url()); });
      while (!std::ranges::all_of(running, [](const IsDone& isDone) { return isDone(); })) Loop::frame(0.1);
    }
  }
  state.SetItemsProcessed(state.iterations() * 1000);
  Loop::reset();
}

void httpClient(benchmark::State& state) {
  send1000(state, [](const std::string& url) {
    const auto request = std::make_shared<HttpRequest>();
    request->url = url + "/wallet/gems";
    request->send();
    // The captured pointer keeps the request alive while it is polled.
    return [request] { return request->result() != HttpResult::InProgress; };
  });
}
// Uses real time, because processor time leaves out the waiting for answers.
BENCHMARK(httpClient)->Unit(benchmark::kMillisecond)->UseRealTime();

struct Account {
  Text currency;
  std::int32_t balance = 0;
};
// The member of Path has the name of the placeholder in the endpoint, so gems leads to
// /wallet/gems, the same path as in httpClient().
struct GetAccount {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/wallet/{currency}"};
  using Success = Account;
  struct Path {
    Required<Text> currency;
  } path;
};

void networkService(benchmark::State& state) {
  const auto service = std::make_shared<NetworkService>();
  service->SetJSONSerializer(std::make_shared<Wrapper::FieldJsonSerializer>());
  service->SetRequestOperationProvider(std::make_shared<Wrapper::WebRequestOperationProvider>());
  const auto session = service->GetOrCreateSession("benchmark");
  const auto config = std::make_shared<NetworkConfig>("benchmark");
  send1000(state, [&](const std::string& url) {
    // The address is known only when send1000() has started its server, so it can't be set with
    // the rest of the configuration.
    config->SetEndPoint(url);
    const auto request = session->CreateRequest<GetAccount>(config);
    request->data.path.currency = "gems";
    forget(request->Send());
    // Waits for the success record itself, so converting the answer belongs to the measured time.
    return [request] { return request->GetSuccess() != nullptr; };
  });
}
BENCHMARK(networkService)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace Aldoran::Network
