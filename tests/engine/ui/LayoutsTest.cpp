/*
 * Checks the reader of layout files, from the text of a template to living widgets. Layouts::Read
 * takes in a text under a file name, and Layouts::Make builds a template from it and connects the
 * fields of its class with the widgets of the same names. The tests build a small shop, go through
 * the messages for faulty texts, read a changed text while its widgets exist, and finally make the
 * layouts known to the game.
 */
#include "engine/scene/Assembly.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

class TestOffer : public Component {
 public:
  Widget<Label> NameText{this, "NameText"};
  Widget<Button> BuyButton{this, "BuyButton"};
  // May stay empty: the first offer has no ribbon, the second gets one. A missing BuyButton, by
  // contrast, is an error.
  OptionalWidget<Image> Ribbon{this, "Ribbon"};
};

class TestShop : public Component {
 public:
  // The offers inside the shop have a NameText too, and they come earlier in the file. The shop
  // must still get its own.
  Widget<Label> NameText{this, "NameText"};
  Widgets<TestOffer> Offers{this, "TestOffer"};
  Widget<SceneObject> Goods{this, "Goods"};
  void OnCreated() override { NameText->SetText("Open"); }
};

// The second offer shows what a use of a template may change: its text, size, one part's state,
// and an added image. The first one keeps what the template says.
constexpr std::string_view ShopFile = R"(
# A shop with two offers.
image TestShop size 600 800
  box Goods fill 50
    TestOffer at 0 100
    TestOffer "Driftwood" at 0 -100 size 500 120
      .BuyButton off
      image Ribbon picture Star
  text NameText "Closed" top at 0 -40

image TestOffer size 500 100
  text NameText "An offer\nfor \"you\"" wide 20 200
  button BuyButton right at -80 0 size 140 90
)";

}  // namespace

class LayoutsTest : public CanvasFixture {
 protected:
  LayoutsTest() { Layouts::Read(ShopFile, "Test.screen"); }
  // Reading an empty text under the same name takes the templates back, so that they don't meet
  // those of the next test.
  ~LayoutsTest() override { Layouts::Read("", "Test.screen"); }
};

TEST_F(LayoutsTest, MakesAWidgetWithItsClassAndFields) {
  auto& shop = Layouts::Make<TestShop>(&Sheet);
  EXPECT_EQ(shop.NameText->Text(), "Open") << "the nearest of that name, before the created hook";
  ASSERT_EQ(shop.Offers.size(), 2u);
  const TestOffer &first = *shop.Offers[0], &second = *shop.Offers[1];
  EXPECT_EQ(first.NameText->Text(), "An offer\nfor \"you\"");
  EXPECT_EQ(second.NameText->Text(), "Driftwood");
  EXPECT_TRUE(first.BuyButton->Interactable());
  EXPECT_FALSE(second.BuyButton->Interactable());
  EXPECT_FALSE(first.Ribbon);
  EXPECT_TRUE(second.Ribbon);
  // The shop measures 600 by 800, and "fill 50" leaves 50 free at each side.
  EXPECT_EQ(shop.Goods->Find<Rectangle>()->Size(), (Vec2{500, 700}));
  EXPECT_EQ(second.Object().Find<Rectangle>()->Size(), (Vec2{500, 120}));
  const auto& text = *first.NameText->Object().Find<Rectangle>();
  // "wide 20 200" keeps 20 free at the left and 200 at the right of 500, which leaves 280. It
  // reaches from -230 to 50, so its middle is at -90.
  EXPECT_EQ(text.Size().X, 280);
  EXPECT_EQ(text.LocalPosition().X, -90);
}

TEST_F(LayoutsTest, SaysWhereAFileIsWrong) {
  const std::pair<std::string, std::string> cases[] = {
      {"box Bad siez 1 2", "Bad.screen:1: \"siez\": nobody knows this word"},
      {"box Bad\n\n  box size 1", "Bad.screen:3: \"size\": something is missing at the end"},
      {"box Bad at 1 up", "Bad.screen:1: \"at\": \"up\" is not a number"},
      {"box Bad\n  text color coal", "Bad.screen:2: \"color\": there is no colour \"coal\""},
      {"box Bad picture Star", "Bad.screen:1: \"picture\": it doesn't fit this kind of widget"},
      {"box Bad \"Words\"", "Bad.screen:1: \"Words\": there is no text in it"},
      {"box Bad\n  Buton", "Bad.screen:2: there is no widget \"Buton\""},
      {"box Bad is Magic", "Bad.screen:1: there is no class \"Magic\""},
      {"TestOffer Bad\n  .Price hidden", "Bad.screen:2: there is no such part above"},
      {"box Bad\n  Bad", "is made of itself"},
      {"list Bad cell Nothing", "Bad.screen:1: \"cell\": there is no template \"Nothing\""},
      {"text Bad \"no end", "Bad.screen:1: the text has no end"},
      {"box Bad\n    text", "Bad.screen:2: stands too far in"},
      {"box Bad\n text", "Bad.screen:2: stands too far in"},
      {"box \"Nameless\"", "Bad.screen:1: a template needs a name"},
      {"box TestShop", "Bad.screen:1: there is another one in Test.screen"},
      {"box Bad is TestOffer\n  text NameText", "Bad.screen:1: TestOffer: no widget for the field BuyButton"},
  };
  // The fault may come up while reading or only while making, so both calls stand in the same try,
  // and the failure is reached when neither throws. The message is searched for as a part of the
  // whole text, because one of the cases gives no file and line.
  for (const auto& [text, message] : cases) {
    try {
      Layouts::Read(text, "Bad.screen");
      Layouts::Make("Bad", &Sheet);
      ADD_FAILURE() << "nobody minded: " << text;
    } catch (const LayoutError& error) {
      EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
    }
    // Frees the name "Bad" for the next case, whichever of the two calls failed.
    Layouts::Read("", "Bad.screen");
  }
  Frames(1);
  EXPECT_TRUE(Sheet.Children().empty()) << "nothing is left half made";
}

TEST_F(LayoutsTest, ReadsChangedLinesAgain) {
  auto& shop = Layouts::Make<TestShop>(&Sheet);
  const std::string text(ShopFile);
  // Starts from the original text each time, so the second change also undoes the first. The words
  // to replace have to occur in it, as replace throws when find comes back with npos.
  const auto change = [&](const std::string& from, const std::string& to) {
    std::string changed = text;
    changed.replace(changed.find(from), from.size(), to);
    Layouts::Read(changed, "Test.screen");
  };
  change("right at -80 0", "right at -90 0");
  // The shop was made before the change, so this is an existing button that took over its new
  // place.
  const auto& place = *shop.Offers[1]->BuyButton->Object().Find<Rectangle>();
  EXPECT_EQ(place.AnchoredPosition(), (Vec2{-90, 0}));
  EXPECT_EQ(shop.NameText->Text(), "Open") << "what the game wrote stays where nothing changed";
  change("box Goods fill 50", "box Goods fill 70\n    image New");
  // With 70 at each side it would be 460 by 660. The changed text also has one widget more, so the
  // existing ones stay as they are.
  EXPECT_EQ(shop.Goods->Find<Rectangle>()->Size(), (Vec2{500, 700}))
      << "other widgets come with the next scene";
}

// Every screen of the game, with its class and all of its fields.
TEST_F(LayoutsTest, AllFilesCanBeRead) {
  // Has to live until the loop is over, so it is a named variable and no temporary.
  const Assembly withoutCreatedHooks;
  for (const std::string& name : Layouts::Names()) {
    SCOPED_TRACE(name);
    // Destroys each screen at once, before the next one is made on the same sheet.
    EXPECT_NO_THROW(Layouts::Make(name, &Sheet).Destroy());
  }
}

}  // namespace engine
