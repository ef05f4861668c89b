#include "foundation/Helpers.h"
#include "pets/care/CareFixture.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"

namespace omnira {
namespace {

class EggHatchTest : public CareFixture {
 protected:
  EggHatchTest() { Open("cast-ten"); }
  static EggHatchAnimator& Hatcher() { return *EggHatchAnimator::Get(); }
  void Show(std::string_view pet) {
    Hatcher().ShowEggHatch(Pet(pet), Item("Garden Egg"), {&Hatcher(), [this] { ++Placed; }});
  }

  int Placed = 0;
};

TEST_F(EggHatchTest, TapsOpenTheEggAndThePetIsPlacedOnce) {
  Grant("HatchFeverValueFlat", 3);
  Grant("HatchFeverTimeFlat", 5);
  Show("Pokey");
  EXPECT_EQ(Counter("LIFETIME-LastEggGeneratedAtLTC"), 10);
  Helpers::IsAndroid = true;
  Player.Strike(Key::Escape);
  Helpers::IsAndroid = false;
  ASSERT_EQ(Screens(), 1u);

  int taps = 0;
  for (; Hatcher().CurrentProgress < 100; ++taps) Player.Tap("EggButton");
  EXPECT_TRUE(taps >= 4 && taps <= 13) << taps;
  Seconds(3.5);
  EXPECT_NE(TextOf("CollectText").find("Discovered!"), std::string::npos);
  EXPECT_EQ(Data().ActiveBuffs.At("Hatch FeverPokey")->FilterValue, 3);
  EXPECT_FALSE(Status("Pokey").Discovered);

  Player.Tap("PlaceButton");
  Hatcher().PlaceClick();
  EXPECT_TRUE(Status("Pokey").Discovered);
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem("Pokey"));
  EXPECT_EQ(Status("Pokey").TimesHatched, 1);
  EXPECT_EQ(Counter("LIFETIME-EggsHatched"), 1);
  EXPECT_EQ(Placed, 1);
  EXPECT_EQ(Screens(), 0u);
}

TEST_F(EggHatchTest, OnlyARiseOfTheHatchLevelIsAnnounced) {
  for (const auto& [hatch, rises] : {std::pair{2, false}, {3, true}, {4, false}, {130, true}, {131, false}}) {
    Status().TimesHatched = hatch - 1;
    Status().StoredPrimaryLimitBreakCost = 77;
    Show("Egghog");
    Hatcher().QuickHooray();
    Seconds(3.2);
    EXPECT_EQ(Part("DropperLevelUpText").Active(), rises) << hatch;
    EXPECT_EQ(Status().StoredPrimaryLimitBreakCost, rises ? -1 : 77) << hatch;
    if (hatch > 130) EXPECT_EQ(Part("HatchLevelMLPB").Find<Slider>()->Value(), 1);
    Hatcher().PlaceClick();
  }
  EXPECT_FALSE(Data().HasRequestedReview) << "not before the first reset";
}

TEST_F(EggHatchTest, ASecondEggWaitsForItsTurn) {
  Show("Pokey");
  Show("Muffle");
  StayAway(1);
  for (int egg = 0; egg < 2; ++egg) {
    Hatcher().QuickHooray();
    Seconds(2.5);
    EXPECT_NE(TextOf("CollectText").find("Discovered!"), std::string::npos) << egg;
    Player.Tap("PlaceButton");
    Seconds(0.3);
  }
  EXPECT_EQ(Placed, 2);
  EXPECT_TRUE(Status("Pokey").Discovered && Status("Muffle").Discovered);
  EXPECT_FALSE(EggHatchAnimator::IsShown());
}

TEST_F(EggHatchTest, ThePetIsNotLostWhenTheGameEnds) {
  Show("Pokey");
  Reopen();
  EXPECT_EQ(Status("Pokey").TimesHatched, 1);
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem("Pokey"));
}

}  // namespace
}  // namespace omnira
