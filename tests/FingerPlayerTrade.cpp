#include <algorithm>

#include "FingerPlayer.h"
#include "foundation/Texts.h"

// The player as a customer: in the shop, at the merchant's stall, in the collection, and with a map to keep
// or sell.
namespace omnira {
namespace {

// Of the merchant's wares, the first that it can pay for; each by a part of its picture's name. A pet stands
// there in person.
constexpr std::string_view InPerson = "a pet";
constexpr std::string_view Wishes[] = {InPerson, "RaraCard", "Egg",        "Crystal",
                                       "Rune",   "Charm",    "TreasureMap"};

std::string WareOn(SceneObject& slot) {
  if (Eyes::Find(slot, "SoldImage")) return {};
  const std::string picture = Eyes::PictureOn(slot, "PurchaseImage");
  return picture.empty() ? std::string(InPerson) : picture;
}

}  // namespace

// The cheaper card first. It stays while cards are being dealt.
bool FingerPlayer::Shop(SceneObject& screen) {
  if (TapAtMost(199, screen, "LauncherQualityButton")) return true;

  int& looks = presses_["looks for cards"];
  std::vector<Ref<SceneObject>> cards = Eyes::FindAll(screen, "CustomUpgradePanel");
  std::ranges::stable_sort(cards, {},
                           [](const auto& card) { return Eyes::AmountOn(*card, "PurchaseButton"); });
  for (const Ref<SceneObject>& card : cards) {
    if (!card || !TapButton(*card, "PurchaseButton")) continue;
    looks = 0;
    Idle(0.35);
    return true;
  }
  const bool hasPiles =
      Eyes::AmountOn(screen, "UpgradeDeckDisplay") + Eyes::AmountOn(screen, "DiscardDeckDisplay") > 0;
  const bool isDealing = Eyes::Find(screen, "UpgradeAddEphemeralImage") || (cards.size() < 2 && hasPiles);
  if (++looks < (isDealing ? 20 : 3)) {
    Idle(0.2);
    return true;
  }
  if (!hasPiles || !TapAtMost(3, screen, "ReshuffleButton")) return false;
  looks = 0;
  return true;
}

// The first press on a price shows the ware, the second buys it.
bool FingerPlayer::Haggle(SceneObject& screen) {
  constexpr double PlentyOfTickets = 1000;
  const std::string round = std::to_string(presses_[screen.Name + "/CloseButton/"]);
  if (presses_["offers " + round]++ == 0) {
    Idle(1.5);
    return true;
  }
  if (SceneObject* ware = Eyes::Find(screen, "PostParent"); ware && TapButton(*ware, "BuyButton")) {
    Idle(0.6);
    return true;
  }

  const std::vector<Ref<SceneObject>> slots = Eyes::FindAll(screen, "Slot");
  const bool offersAd = !slots.empty() && Eyes::Find(*slots.front(), "QuantityHinter");
  if (offersAd && TapAtMost(1, *slots.front(), "BuyButton")) return true;
  if (presses_["Slot/BuyButton/"] > 0 && presses_["tickets counted"]++ == 0) Idle(2);

  tickets_ = Eyes::AmountOn(screen, "CurrentTickets");
  if (SceneObject* die = Eyes::Find(screen, "TrackDisplay");
      die && Eyes::AmountOn(*die, "BuyButton") <= tickets_)
    if (TapAtMost(tickets_ >= PlentyOfTickets ? 15 : 1, *die, "BuyButton")) return true;
  for (const std::string_view wish : Wishes) {
    for (const Ref<SceneObject>& slot : slots) {
      if (!Contains(WareOn(*slot), wish) || Eyes::AmountOn(*slot, "BuyButton") > tickets_) continue;
      if (TapAtMost(1, *slot, "BuyButton", round + '/' + std::to_string(slot->SiblingIndex()))) return true;
    }
  }
  return TapAtMost(9, screen, "CloseButton");
}

// Cards cost more here than at the stall, so it only spends what it can spare.
bool FingerPlayer::BrowseCards(SceneObject& screen) {
  constexpr double TicketsKept = 800;
  tickets_ = Eyes::AmountOn(screen, "Tickets");
  if (tickets_ <= TicketsKept) return false;
  run_.Done.insert("cards");
  for (const Ref<SceneObject>& price : Eyes::FindAll(screen, "PurchaseButton")) {
    if (!price || Eyes::Amount(Eyes::Words(*price)) > tickets_ - TicketsKept || !Tap(*price->Find<Button>()))
      continue;
    Idle(0.5);
    return true;
  }
  return GoDownList(screen);
}

// It sells every other one, and all that do little.
bool FingerPlayer::JudgeMap(SceneObject& screen) {
  const bool sells = keptLastMap_ || Eyes::FindAll(screen, "ModNameMesh").size() < 2;
  if (!TapAtMost(9, screen, sells ? "NegatoryButton" : "AffirmButton")) return false;
  keptLastMap_ = !sells || FrontScreen() == &screen;  // the very first can't be sold
  return true;
}

}  // namespace omnira
