#include <netinet/in.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <zlib.h>

#include <csignal>

#include "engine/core/OnExit.h"
#include "engine/http/HttpTransfer.h"
#include "support/LocalServer.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

using HttpTransferTest = LoopTest;

TEST_F(HttpTransferTest, NeverTakesLeftOverBytesForTheNextAnswer) {
  for (const std::size_t size : {10, 16'384, 70'000, 300'000}) {
    SCOPED_TRACE(size);
    const std::string first(size, 'a'), stale = answerBytes({.body = "stale"});
    LocalServer server([&](const ServerRequest& request) {
      if (request.path == "/second") return ServerAnswer{.body = "fresh"};
      const std::string answer = answerBytes({.body = first});
      return ServerAnswer{
          .delay = std::chrono::milliseconds(20), .delayAfter = answer.size(), .raw = answer + stale};
    });
    HttpRequest doubled, second;
    doubled.url = server.url("/first");
    second.url = server.url("/second");
    ASSERT_EQ(complete(doubled), HttpResult::Success);
    std::this_thread::sleep_for(
        std::chrono::milliseconds(200));  // The stale answer arrives on the kept connection.
    EXPECT_EQ(complete(second), HttpResult::Success);
    EXPECT_EQ(second.data(), "fresh");
    EXPECT_EQ(server.requests().size(), 2);
  }
}

std::string gzipped(std::string plain) {
  z_stream stream{};
  deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, MAX_WBITS + 16, 8, Z_DEFAULT_STRATEGY);
  std::string packed(deflateBound(&stream, plain.size()), '\0');
  stream.next_in = reinterpret_cast<Bytef*>(plain.data());
  stream.avail_in = plain.size();
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = packed.size();
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

TEST_F(HttpTransferTest, RefusesWhatIsCutOrTooLarge) {
  const std::string largest(100'000, 'a'), packed = gzipped(largest);
  const struct {
    const char *what, *encoding;
    std::string body;
    bool isTaken;
  } cases[] = {
      {"as large as allowed", "gzip", packed, true},
      {"two streams", "gzip", gzipped(largest.substr(7)) + gzipped(largest.substr(0, 7)), true},
      {"cut in half", "gzip", packed.substr(0, packed.size() / 2), false},
      {"without its last byte", "gzip", packed.substr(0, packed.size() - 1), false},
      {"too large when unpacked", "gzip", gzipped(largest + 'a'), false},
      {"too large as it is", "identity", largest + 'a', false},
      {"an encoding that was not asked for", "br", packed, false},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    LocalServer server([&](const ServerRequest&) {
      return ServerAnswer{.headers = {{"Content-Encoding", one.encoding}}, .body = one.body};
    });
    HttpRequest request;
    request.url = server.url();
    request.largestAnswer = largest.size();
    EXPECT_EQ(complete(request), one.isTaken ? HttpResult::Success : HttpResult::DataError);
    EXPECT_TRUE(request.data() == (one.isTaken ? largest : ""));
  }
}

TEST_F(HttpTransferTest, EndsWhatWouldTakeForEver) {
  using namespace std::chrono_literals;
  HttpTransfer::longestSlowExchange = 1s;
  const OnExit restore([] { HttpTransfer::longestSlowExchange = 5min; });
  LocalServer server([](const ServerRequest&) {
    return ServerAnswer{.body = std::string(2000, '.'), .delay = 60s, .delayAfter = 1000};
  });
  HttpRequest request;
  request.url = server.url();
  EXPECT_EQ(complete(request), HttpResult::ConnectionError);
  EXPECT_EQ(request.error(), "the answer takes too long");
}

// An https server on this machine, with a certificate of its own, that answers a single request.
class OneTlsAnswer {
 public:
  explicit OneTlsAnswer(const ServerAnswer& answer) {
    std::signal(SIGPIPE, SIG_IGN);  // The library writes to the socket without guarding against that.
    makeCertificate();
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {.s_addr = htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof(address);
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    EXPECT_TRUE(bind(listener_.handle(), plain, size) == 0 && listen(listener_.handle(), 1) == 0 &&
                getsockname(listener_.handle(), plain, &size) == 0);
    url = "https://localhost:" + std::to_string(ntohs(address.sin_port));
    thread_ = std::thread([this, bytes = answerBytes(answer)] { serve(bytes); });
  }
  ~OneTlsAnswer() {
    shutdown(listener_.handle(), SHUT_RDWR);
    thread_.join();
    SSL_CTX_free(context_);
  }

  TemporaryFolder folder;
  const std::string certificateFile = folder / "certificate.pem";
  std::string url;

 private:
  void makeCertificate() {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"),
                               -1, -1, 0);
    X509_set_issuer_name(certificate, name);
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_sign(certificate, key, EVP_sha256());
    BIO* file = BIO_new_file(certificateFile.c_str(), "w");
    PEM_write_bio_X509(file, certificate);
    BIO_free(file);
    SSL_CTX_use_certificate(context_, certificate);
    SSL_CTX_use_PrivateKey(context_, key);
    X509_free(certificate);
    EVP_PKEY_free(key);
  }

  void serve(const std::string& bytes) const {
    const int client = accept(listener_.handle(), nullptr, nullptr);
    if (client < 0) return;
    const Socket socket(client);
    SSL* connection = SSL_new(context_);
    SSL_set_fd(connection, client);
    std::array<char, 4096> request;
    if (SSL_accept(connection) > 0 && SSL_read(connection, request.data(), request.size()) > 0)
      SSL_write(connection, bytes.data(), static_cast<int>(bytes.size()));
    SSL_free(connection);
  }

  SSL_CTX* context_ = SSL_CTX_new(TLS_server_method());
  Socket listener_{socket(AF_INET, SOCK_STREAM, 0)};
  std::thread thread_;
};

TEST_F(HttpTransferTest, FollowsARedirectToHttpsButNoneFromThereToHttp) {
  LocalServer target([](const ServerRequest&) { return ServerAnswer{.body = "in the clear"}; });
  for (const bool leadsOn : {false, true}) {
    const OneTlsAnswer secure(leadsOn ? ServerAnswer{.status = 302, .headers = {{"Location", target.url()}}}
                                      : ServerAnswer{.body = "secret"});
    LocalServer start([&](const ServerRequest&) {
      return ServerAnswer{.status = 302, .headers = {{"Location", secure.url}}};
    });
    HttpRequest request;
    request.url = start.url();
    request.trustedCertificates = secure.certificateFile;
    EXPECT_EQ(complete(request), leadsOn ? HttpResult::ConnectionError : HttpResult::Success);
    EXPECT_EQ(request.error(), leadsOn ? "a redirect leads from https to http" : "");
  }
  EXPECT_TRUE(target.requests().empty());
}

}  // namespace
}  // namespace engine
