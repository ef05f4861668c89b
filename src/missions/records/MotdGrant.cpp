#include "missions/records/MotdGrant.h"

#include "engine/store/Signatures.h"
#include "foundation/Configuration.h"

namespace omnira {

std::string MotdGrant::SignedText(std::string_view playerId) const {
  std::string text;
  for (const std::string& piece :
       {std::string(playerId), id, std::to_string(GT), std::to_string(GV), message})
    text += std::to_string(piece.size()) + ':' + piece;
  return text;
}

bool MotdGrant::IsFromOperator(std::string_view playerId) const {
  return engine::Signatures::Verify(SignedText(playerId), signingkey, Configuration::Get().GrantPublicKey);
}

}  // namespace omnira
