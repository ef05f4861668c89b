/*
 * Builds the animated figures of pets and checks their pictures and eyes. One test goes through
 * every outfit of every pet, and the other plays the happy eyes and waits for them to return to
 * normal.
 */
#include "engine/world/Figure.h"
#include "engine/world/Pictures.h"
#include "pets/care/CareFixture.h"
#include "pets/records/OutfitDefinition.h"

namespace omnira {
namespace {

using PetFigureTest = CareFixture;

TEST_F(PetFigureTest, EveryOutfitHasAPictureWithEyes) {
  Open("cast-ten");
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    for (const OutfitDefinition* outfit : Database::Get()->GetOutfitsForPet(*pet)) {
      // Must be set before the figure is built, as the figure takes its picture from the active
      // outfit.
      Status(name).ActiveOutfit = outfit->OutfitName;
      SceneObject& figure = PetAnimationBuddy::ConstructBuddy(name, false).Object();
      EXPECT_EQ(figure.FindBelow<Sprite>()->Picture()->Name, "Pet_" + outfit->PetBuddyRigName);
      EXPECT_FALSE(figure.Find<Figure>()->Eyes().Spots.empty()) << outfit->OutfitName;
    }
  }
}

TEST_F(PetFigureTest, HappyEyesComeBackToRestAlsoWhenRepeated) {
  Open("cast-ten");
  PetAnimationBuddy& buddy = PetAnimationBuddy::ConstructBuddy("Egghog", true);
  const Sprite& eyes = buddy.Object().Find<Figure>()->Eyes();
  const Vec3 rest = eyes.Object().LocalPosition();
  // The second call comes after 0.2 seconds, in the middle of the first animation. The eyes must
  // return to their original place, not to where the second call found them.
  for (const double seconds : {0.2, 1.3}) {
    buddy.PlayHappyEyes();
    EXPECT_EQ(eyes.Picture()->Name, "HappyEyeSprite");
    Seconds(seconds);
  }
  EXPECT_EQ(eyes.Picture()->Name, "Eye");
  EXPECT_EQ(eyes.Object().LocalPosition(), rest);
}

}  // namespace
}  // namespace omnira
