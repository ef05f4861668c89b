/*
 * Checks that a signature is accepted for its own text and key, and that another text, another key
 * or malformed input gives false.
 */
#include <gtest/gtest.h>

#include "engine/store/Signatures.h"

namespace engine {

// The second example of RFC 8032.
constexpr std::string_view Key = "PUAXw+hDiVqStwqnTRt+vJyYLM8uxJaMwM1V8Sr0Zgw=";
constexpr std::string_view Signature =
    "kqAJqfDUyrhyDoILX2QlQKKye1QWUD+Ps3YiI+vbadoIWsHkPhWZbkWPNhPQ8R2MOHsurrQwKu6wDSkWErsMAA==";

TEST(SignaturesTest, HoldForTheirTextAndKeyAlone) {
  EXPECT_TRUE(Signatures::Verify("r", Signature, Key));
  EXPECT_FALSE(Signatures::Verify("s", Signature, Key));
  EXPECT_FALSE(Signatures::Verify("r", Signature, "11qYAYKxCrfVS/7TyWQHOg7hcvPapiMlrwIaaPcHURo="));
}

TEST(SignaturesTest, NothingHoldsWithoutAWholeKeyAndSignature) {
  // The last of these is proper Base64 but holds a single byte, where Ed25519 needs 32 for a key
  // and 64 for a signature.
  for (const std::string_view broken : {"", "=", "not Base64", "cg=="}) {
    EXPECT_FALSE(Signatures::Verify("r", broken, Key));
    EXPECT_FALSE(Signatures::Verify("r", Signature, broken));
  }
  // A whole signature at the start doesn't excuse what follows it.
  EXPECT_FALSE(Signatures::Verify("r", std::string(Signature) + std::string(Signature), Key));
}

}  // namespace engine
