/*
 * Unpacks a whole answer body in memory with zlib. unpackBody() picks the stream format by the
 * name of the encoding, and inflateAll() then unpacks block by block, checking the size limit
 * before it keeps a block. Damaged data, too much data and unknown names all end in a FormatError.
 */
#include "engine/http/Unpack.h"

#define ZLIB_CONST
#include <zlib.h>

#include "engine/text/Unicode.h"

namespace engine {
namespace {

// zlib reads the format from the window size: 16 more means a gzip header, a negative size means
// no header at all.
constexpr int gzipFormat = MAX_WBITS + 16, zlibFormat = MAX_WBITS, bareFormat = -MAX_WBITS;

// Some servers send "deflate" without its two leading bytes.
bool hasZlibHeader(std::string_view packed) {
  const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(packed[i]); };
  // The two bytes, read as one number, must be a multiple of 31: 0x78 0x9c is 30876, or 996 times
  // 31.
  return packed.size() >= 2 && (byte(0) & 0x0f) == Z_DEFLATED && (byte(0) * 256 + byte(1)) % 31 == 0;
}

std::string inflateAll(std::string_view packed, int format, std::size_t largestSize) {
  z_stream stream{.next_in = reinterpret_cast<const Bytef*>(packed.data()),
                  .avail_in = static_cast<uInt>(packed.size())};
  if (inflateInit2(&stream, format) != Z_OK) throw FormatError("there is no memory to unpack the answer");
  const OnExit end([&] { inflateEnd(&stream); });

  std::string plain;
  std::array<char, 65'536> block;
  while (true) {
    stream.next_out = reinterpret_cast<Bytef*>(block.data());
    stream.avail_out = block.size();
    const int result = inflate(&stream, Z_NO_FLUSH);
    // A cut stream ends here as well: with no input left and no progress, inflate() returns
    // Z_BUF_ERROR.
    if (result != Z_OK && result != Z_STREAM_END) throw FormatError("the packed answer is cut or damaged");
    const std::size_t size = block.size() - stream.avail_out;
    // The text never grows beyond largestSize, so this subtraction can't wrap around.
    if (size > largestSize - plain.size()) throw FormatError("the unpacked answer is too large");
    plain.append(block.data(), size);
    if (result != Z_STREAM_END) continue;
    if (stream.avail_in == 0 || format != gzipFormat) return plain;
    inflateReset(&stream);  // A gzip file may consist of several streams.
  }
}

}  // namespace

std::string unpackBody(std::string body, std::string_view encoding, std::size_t largestSize) {
  const std::string name = lowerCase(trim(encoding));
  if (body.empty() || name.empty() || name == "identity") return body;
  if (name == "gzip" || name == "x-gzip") return inflateAll(body, gzipFormat, largestSize);
  if (name == "deflate") return inflateAll(body, hasZlibHeader(body) ? zlibFormat : bareFormat, largestSize);
  throw FormatError("the answer has an unknown encoding");
}

}  // namespace engine
