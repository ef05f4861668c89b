#pragma once

#include <string>

namespace omnira {

// Casts count down with every finished cast, time with the game clock; the last one ends only when removed.
enum class BuffExpiryType : int { Casts = 0, Time = 1, IndefiniteSpecial = 2 };

// A stat modifier that runs out. It lives in the save, and one of the same identifier replaces it.
struct Buff {
  bool IsVisibleBuff = false;
  std::string FriendlyName;
  std::string BuffSpriteName;
  std::string BuffIdentifier;
  BuffExpiryType ExpiryType{};
  float ExpiryValue = 0;  // casts or seconds left
  std::string FilterTag;
  float FilterValue = 0;
  bool CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck = false;
  std::string StringHint;  // the pet or home wreck of a pet effect
  bool IsPetEffect = false;
  std::string PetEffectDisplayName;
  bool PersistThroughOmnira = false;

  std::string DebugString() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("IsVisibleBuff", self.IsVisibleBuff);
    visit("FriendlyName", self.FriendlyName);
    visit("BuffSpriteName", self.BuffSpriteName);
    visit("BuffIdentifier", self.BuffIdentifier);
    visit("ExpiryType", self.ExpiryType);
    visit("ExpiryValue", self.ExpiryValue);
    visit("FilterTag", self.FilterTag);
    visit("FilterValue", self.FilterValue);
    visit("CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck",
          self.CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck);
    visit("StringHint", self.StringHint);
    visit("IsPetEffect", self.IsPetEffect);
    visit("PetEffectDisplayName", self.PetEffectDisplayName);
    visit("PersistThroughOmnira", self.PersistThroughOmnira);
  }
};

}  // namespace omnira
