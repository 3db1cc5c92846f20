#include "core/ConfigWord.h"
#include "core/HelperWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "game/ConfigPrice.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "ui/common/Confirm.h"
#include "ui/play/InfoDamage.h"
#include "ui/play/NodeUnitInfo.h"
#include "ui/play/ObjectCreator.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr RowCol CASTLE{4, 4};
constexpr RowCol BESIDE_CASTLE{4, 5};
constexpr RowCol WARRIOR{3, 6};
constexpr RowCol ARCHER{4, 7};
constexpr RowCol KNIGHT{5, 6};
constexpr RowCol ENEMY{5, 2};
constexpr int BLIZZARD = 5;  // its card

// Two persons on open land. Blue has a second castle in the middle, with three units near it and an enemy in sight.
EditorDataVariable Field() {
    EditorDataVariable map = TestGame::Plain();
    TestGame::AddCastle(map, CASTLE, PLAYER_COLOR::Blue);
    map.DataMap[WARRIOR].Unit = {.UnitType = "Warrior", .Color = PLAYER_COLOR::Blue};
    map.DataMap[ARCHER].Unit = {.UnitType = "Archer", .Color = PLAYER_COLOR::Blue};
    map.DataMap[KNIGHT].Unit = {.UnitType = "Knight", .Color = PLAYER_COLOR::Blue};
    map.DataMap[ENEMY].Unit = {.UnitType = "Knight", .Color = PLAYER_COLOR::Red};
    return map;
}

// The play scene at 1280x720, in Blue's first turn. Ending a turn asks no question.
class Play : public TestApplication {
public:
    explicit Play(EditorDataVariable map = Field(), const EngineOptions& options = {},
                  GAME_LANGUAGE language = GAME_LANGUAGE::English)
        : TestApplication(options, {.IsFirst = false, .NextTurn = false, .Language = language}) {
        MyGameManager::Instance().SetEditorData(std::move(map));
        MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
        Open("PlayScene");
        Wait(2);
        CurrentPlayUI().SetToMapPosition(CASTLE);
    }

    static BasePlayerObject& Blue() { return CurrentGame().Player.GetPlayerObject(0); }
    static BaseUnit* UnitAt(RowCol cell) { return CurrentMap().GetUnitInRowCol(cell); }
    static RowCol Selected() { return CurrentGame().Stage.CurrentTarget()->GetRowCol(); }
    static Vector2 PixelOf(RowCol cell) { return CurrentPlayUI().ScreenPositionOf(cell); }
    static std::string TextOf(const std::string& path) { return Find(path).Get<Text>().GetText(); }
    static bool Shows(const std::string& path) { return Find(path).IsActiveInScene(); }
    static Node& Card(int card) { return Find(Format("UnitRecruit/Canvas/Panel (1)/Panel/Node ({0})", card)); }

    void Select(RowCol cell) {
        Click(PixelOf(cell));
        Wait(0.3f);
    }
    void HoldCard(int card) {
        MoveTo(Card(card));
        SetButton(Input::LEFT, true);
        Wait(0.3f);
    }
    void DragCard(int card, RowCol cell) {
        Drag(Card(card).WorldRect().Centre(), PixelOf(cell));
        Wait(1);
    }
};

}  // namespace

TEST_CASE("The box of a skill stays open when the unit arrives while the mouse rests on its button") {
    Play play;
    play.Select(KNIGHT);
    play.Click(play.PixelOf({5, 8}), Input::RIGHT);
    play.MoveTo(play.Find("ButtonSpellActive"));
    play.Wait(4);
    CHECK(play.UnitAt({5, 8}));
    CHECK(ManagerUI::Instance().CanvasHolder().Find("NodeSpell"));
}

TEST_CASE("A card dragged beside a castle recruits there, and nowhere else") {
    Play play;
    const int gold = play.Blue().GetResource(GAME_RESOURCE::Gold);
    const int price = ConfigPrice::Instance().GetPriceUnit(0, "Warrior").Gold;
    play.Tap("Node1/Button");
    const Vector2 castle = play.PixelOf(CASTLE);

    play.DragCard(0, {2, 1});
    CHECK(play.Blue().GetResource(GAME_RESOURCE::Gold) == gold);

    play.DragCard(0, BESIDE_CASTLE);
    REQUIRE(play.UnitAt(BESIDE_CASTLE));
    CHECK(play.UnitAt(BESIDE_CASTLE)->Info().UnitType == "Warrior");
    CHECK(play.TextOf("TextGold") == ToText(gold - price));
    CHECK(play.PixelOf(CASTLE) == castle);
    CHECK_FALSE(Stage::Instance().Search("Dragged"));
}

TEST_CASE("A card and a portrait open the encyclopedia at their own page") {
    Play play;
    play.Select(CASTLE);
    play.Tap("ObjectFace/Canvas/Panel (1)/Button4");
    CHECK(play.TextOf("Encyclopedia/Canvas/Panel/Text") == "Castle");
    play.Tap("Encyclopedia/Canvas/Button");

    play.Tap("Node1/Button");
    play.Click(play.Card(0), Input::RIGHT);
    CHECK(play.TextOf("Encyclopedia/Canvas/Panel/Text") == "Footman");
}

TEST_CASE("A race's tenth unit is recruited from the second page") {
    EditorDataVariable map = Field();
    map.DataSetting.RaceTable = ConfigRace::Instance().GetDicRace();
    (*map.DataSetting.RaceTable)["Human"].ListUnit.push_back("SkeletonWarrior");
    Play play(map);
    play.Tap("Node1/Button");
    CHECK_FALSE(play.Shows("UnitRecruit/Canvas/Panel (1)/Button (0)"));

    play.Tap("UnitRecruit/Canvas/Panel (1)/Button (1)");
    CHECK_FALSE(play.Shows("UnitRecruit/Canvas/Panel (1)/Button (1)"));
    CHECK_FALSE(play.Card(1).IsActive());
    play.Tap("UnitRecruit/Canvas/Panel (1)/Button (0)");
    CHECK(play.Card(1).IsActive());
    play.Tap("UnitRecruit/Canvas/Panel (1)/Button (1)");
    play.DragCard(0, BESIDE_CASTLE);
    REQUIRE(play.UnitAt(BESIDE_CASTLE));
    CHECK(play.UnitAt(BESIDE_CASTLE)->Info().UnitType == "SkeletonWarrior");
}

TEST_CASE("A card that cannot be played says why") {
    Play play;
    play.Tap("Node1/Button");
    play.DragCard(8, BESIDE_CASTLE);
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_UNLOCK_PALACE_LEVEL_REQUIRE", 3));

    play.HoldCard(0);
    play.Blue().AddResource(GAME_RESOURCE::Gold, -RESOURCE_MAX);
    play.MoveTo(play.PixelOf(BESIDE_CASTLE));
    play.SetButton(Input::LEFT, false);
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_NO_POPULATION_OR_MONEY"));
    CHECK_FALSE(play.UnitAt(BESIDE_CASTLE));
}

TEST_CASE("Exactly the cards that no money can buy are grey") {
    Play play;
    for (const GAME_RESOURCE resource : EnumValues<GAME_RESOURCE>()) play.Blue().AddResource(resource, RESOURCE_MAX);
    const auto checkPage = [&] {
        for (int card = 0; card < ObjectCreator::CARD_COUNT && play.Card(card).IsActive(); ++card) {
            CAPTURE(card);
            play.HoldCard(card);
            const bool isRefused = !Stage::Instance().Search("Dragged");
            play.SetButton(Input::LEFT, false);
            CHECK((play.Card(card).Get<Image>("Image (1)").Filter == FILTER::Gray) == isRefused);
        }
    };
    for (int mode = 1; mode <= static_cast<int>(CREATOR_MODE::Magic); ++mode) {
        CAPTURE(mode);
        CurrentPlayUI().OnTapCreator(static_cast<CREATOR_MODE>(mode));
        checkPage();
        for (const std::string next = "UnitRecruit/Canvas/Panel (1)/Button (1)"; play.Shows(next); checkPage())
            play.Tap(next);
    }
}

TEST_CASE("A popup in the middle of a drag leaves no figure, no highlight and no recruit") {
    Play play;
    play.Tap("Node1/Button");
    play.HoldCard(0);
    play.MoveTo(play.PixelOf(BESIDE_CASTLE));
    CHECK(play.Shows("Dragged"));
    CHECK(CurrentMap().HighLight().GetHighLight(BESIDE_CASTLE) == MAP_HIGHLIGHT_COLOR::Blue);

    ManagerUI::Instance().StartPopUp<SingleConfirm>().Close();
    play.SetButton(Input::LEFT, false);
    CHECK_FALSE(Stage::Instance().Search("Dragged"));
    CHECK_FALSE(CurrentMap().HighLight().GetHighLight(BESIDE_CASTLE));
    CHECK_FALSE(play.UnitAt(BESIDE_CASTLE));
    CHECK_FALSE(play.Shows("UnitRecruit"));
}

TEST_CASE("A magic dragged onto a wounded unit heals it, and its card rests") {
    Play play;
    play.Blue().AddResource(GAME_RESOURCE::Mana, 40);
    play.UnitAt(WARRIOR)->SetHealth(10);
    play.Tap("Node10/Button");

    play.DragCard(0, WARRIOR);
    CHECK(play.UnitAt(WARRIOR)->GetCurrentHealth() > 10);
    CHECK(play.Card(0).Child("Image (3)").IsActive());
    play.DragCard(0, WARRIOR);
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_MAGIC_COOLDOWN", 1));
}

TEST_CASE("A dragged magic promises a loss only to those whom it would hit there") {
    EditorDataVariable map = Field();
    map.DataMap[{0, 0}].City->ArrayBuilding[0]->Level = 2;
    for (const RowCol cell : {RowCol{5, 3}, {7, 7}}) map.DataMap[cell].Unit = map.DataMap[ENEMY].Unit;
    Play play(std::move(map));
    play.Blue().AddResource(GAME_RESOURCE::Mana, 100);
    play.Tap("Node10/Button");
    const auto promises = [&] {
        return std::ranges::count(play.Find("MapHolder/Marks").Children(), "PredictBar", &Node::Name);
    };

    play.HoldCard(BLIZZARD);
    CHECK(promises() == 3);
    play.MoveTo(play.PixelOf({5, 4}));
    play.Wait(0.1f);
    CHECK(promises() == 1);
    play.MoveTo(play.PixelOf(ENEMY));
    play.Wait(0.1f);
    CHECK(promises() == 2);
}

TEST_CASE("A double tap that closes a popup gives no order on the map behind it") {
    Play play(Field(), {.IsTouch = true});
    play.Select(WARRIOR);
    play.Tap("ObjectFace/Canvas/Panel (1)/Button2");
    const Vector2 place = play.Find("InfoUnit/Canvas/Button").WorldRect().Centre();
    REQUIRE(CurrentPlayUI().CellAt(place));
    for (int i = 0; i < 2; ++i) play.Click(place);
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    CHECK(CurrentGame().Stage.CurrentTarget());
}

TEST_CASE("A recruit's description has the range that was forged for him") {
    Play play;
    CurrentGame().Action.UpgradeUnitHammer(0, "Archer", 0, 2);
    play.Tap("Node1/Button");
    play.MoveTo(play.Card(1));
    play.Wait(0.3f);
    REQUIRE(play.TextOf("NodeUnitInfo/Text") == HelperWord::GetNameUnit("Archer"));
    CHECK(play.TextOf("NodeUnitInfo/Panel (1)/Panel/Image (4)/Text") == "1-3");
}

TEST_CASE("A finger can read a card that it may not play") {
    Play play(Field(), {.IsTouch = true});
    play.Tap("Node1/Button");
    play.HoldCard(8);
    CHECK(play.TextOf("NodeUnitInfo/Text") == HelperWord::GetNameUnit("Knight"));
    play.SetButton(Input::LEFT, false);
    CHECK_FALSE(Stage::Instance().Search("NodeUnitInfo"));
}

TEST_CASE("The box of a button names its key, if there is a keyboard") {
    for (const bool isTouch : {false, true}) {
        Play play(Field(), {.IsTouch = isTouch});
        play.MoveTo(play.Find("Button_Hammer"));
        if (isTouch) play.SetButton(Input::LEFT, true);
        play.Wait(0.5f);
        CHECK(play.TextOf("NodeInfoTitle/Image/Text") == (isTouch ? "Unit upgrades" : "Unit upgrades (Z)"));
    }
}

TEST_CASE("Resting on a skill or a magic tells what it does, with what was learnt for it and for no other") {
    Play play;
    using Lines = std::vector<std::string>;  // name, description, cooldown, range, damage
    const auto read = [](Node& block) {
        Lines lines;
        for (const char* path : {"Text", "Panel (1)/Text (1)", "Panel (1)/Panel/Image (1)/Text",
                                 "Panel (1)/Panel/Image (2)/Text", "Panel (1)/Panel/Image (3)/Text"})
            lines.push_back(block.Child(path).IsActiveInScene() ? block.Get<Text>(path).GetText() : "");
        return lines;
    };
    const auto restOn = [&](const Node& node, const std::string& block) {
        play.MoveTo(node);
        play.Wait(0.5f);
        return read(play.Find(block));
    };

    CurrentGame().Action.UpgradeUnitHammer(0, "Archer", 1, 2);
    play.UnitAt(ARCHER)->AddSpell(SPELL_AURA::AuraLeader);
    play.Select(ARCHER);
    const Lines aimedShot{"Aimed Shot Lv.0",
                          HelperWord::GetInfoSpell(SPELL_ACTIVE::AimShoot, 0, false) + "\nIs ready 1 turn sooner.", "3",
                          "", "Physical"};
    const auto& skills = play.Find("NodeAction/Canvas/Panel").Children();
    CHECK(restOn(*skills[1], "NodeSpell") == aimedShot);
    CHECK(restOn(*skills[2], "NodeSpell") == Lines{"Wait Lv.0", "Ends this unit’s turn.", "0", "", ""});

    play.Press('b');
    const auto& rows = play.Find("InfoUnit/Canvas/Scroll View/Viewport/Content").Children();
    REQUIRE(rows.size() == 3);
    CHECK(read(*rows[0]) == aimedShot);
    CHECK(read(*rows[1]) == Lines{"Lookout Lv.0", HelperWord::GetInfoSpell(SPELL_ATTRIBUTE::LookOut, 0), "", "", ""});
    CHECK(read(*rows[2]) == Lines{"Leadership Lv.0", HelperWord::GetInfoSpell(SPELL_AURA::AuraLeader, 0), "", "3", ""});
    play.Press('b');

    play.Blue().AddMagicUpgrade(SPELL_MAGIC::HolyLight);
    play.Tap("Node10/Button");
    CHECK(restOn(play.Card(0), "NodeSpellMagic") ==
          Lines{"Healing Light Lv.0",
                HelperWord::GetInfoSpell(SPELL_MAGIC::HolyLight, 0, false) + "\nRestores 50 more health.", "1", "",
                ""});
}

TEST_CASE("Space goes round the units, first those that can still attack") {
    Play play;
    for (const RowCol expected : {ARCHER, KNIGHT, WARRIOR}) {
        play.Press(' ');
        CHECK(play.Selected() == expected);
    }
    play.UnitAt(ARCHER)->UseAttackPoint(1);
    play.Press(' ');
    CHECK(play.Selected() == KNIGHT);
}

TEST_CASE("Who selects a wanderer reads that it is harmless, until it has been attacked") {
    EditorDataVariable map = Field();
    map.DataMap[BESIDE_CASTLE].Unit = {.UnitType = "DragonNormalSmall", .AIState = UNIT_AI_STATE::Wander};
    Play play(std::move(map));
    play.Select(BESIDE_CASTLE);
    CHECK(play.Shows("ObjectFace/Canvas/Harmless"));
    play.UnitAt(BESIDE_CASTLE)->SetAIState(UNIT_AI_STATE::WanderActive);
    play.Select(WARRIOR);
    play.Select(BESIDE_CASTLE);
    CHECK_FALSE(play.Shows("ObjectFace/Canvas/Harmless"));
}

TEST_CASE("The keys of the last selection do nothing to an enemy") {
    Play play;
    play.Select(KNIGHT);
    play.Press('2');
    CHECK(CurrentGame().Stage.SpellInUse() ==
          play.UnitAt(KNIGHT)->GetSpellActiveList(ACTIVE_SPELL_VIEW::ActionBar)[1].SpellType);

    play.Select(ENEMY);
    REQUIRE(play.Selected() == ENEMY);
    play.Press('o');
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    play.Press('1');
    CHECK(CurrentGame().Stage.Stage() == GAME_CONTROL_STAGE::SelectTarget);
}

TEST_CASE("A number key gives no order behind a popup") {
    Play play;
    play.Select(KNIGHT);
    const SPELL_ACTIVE inUse = CurrentGame().Stage.SpellInUse();
    play.Press('b');
    REQUIRE(ManagerUI::Instance().GetPopUp(POPUP_NAME::InfoUnit));
    for (const KeyCode key : {'1', '2', '3', '4', '5'}) play.Press(key);
    CHECK(CurrentGame().Stage.SpellInUse() == inUse);
    CHECK(play.UnitAt(KNIGHT)->CanUse());

    play.Press('b');
    for (const KeyCode key : {'1', '2', '3', '4', '5'}) play.Press(key);
    CHECK_FALSE(play.UnitAt(KNIGHT)->CanUse());
}

TEST_CASE("A unit is dismissed after one question, however often the key is pressed") {
    Play play;
    play.Select(ARCHER);
    play.Press('o');
    play.Press('o');
    play.Tap("SmallConfirm/Canvas/Button");
    CHECK_FALSE(play.UnitAt(ARCHER));
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    CHECK_FALSE(play.Shows("ObjectFace"));
}

TEST_CASE("Nobody dismisses the hero on whom the game depends without a warning") {
    EditorDataVariable map = Field();
    map.DataMap[BESIDE_CASTLE].Unit = {.UnitType = "King", .Color = PLAYER_COLOR::Blue, .NeedHero = true};
    Play play(std::move(map));
    for (const bool isFateful : {false, true}) {
        if (isFateful) play.UnitAt(BESIDE_CASTLE)->AddSpell(SPELL_PASSIVE::PunishOne);
        play.Select(BESIDE_CASTLE);
        play.Press('o');
        CHECK(play.TextOf("SmallConfirm/Canvas/Text (1)").ends_with("you lose the game.") == isFateful);
        play.Press(KEY_ESCAPE);
    }
}

TEST_CASE("A soldier becomes a hero once that is learnt and there is room, and is then the only one of its kind") {
    constexpr RowCol BANDIT{2, 4}, COMRADE{2, 5};
    EditorDataVariable map = Field();
    map.DataMap[BANDIT].Unit = {.UnitType = "Bandit", .Color = PLAYER_COLOR::Blue};
    map.DataMap[COMRADE].Unit = {.UnitType = "Warrior", .Color = PLAYER_COLOR::Blue};
    // One for each of the two palaces.
    map.DataMap[RowCol{2, 6}].Unit = {.UnitType = "King", .Color = PLAYER_COLOR::Blue, .NeedHero = true};
    map.DataMap[RowCol{2, 7}].Unit = {.UnitType = "BigMage", .Color = PLAYER_COLOR::Blue, .NeedHero = true};
    Play play(std::move(map));
    const auto canRise = [&](RowCol cell) {
        play.Select(cell);
        return play.Shows("ObjectFace/Canvas/Panel (1)/Button1");
    };
    CHECK_FALSE(canRise(WARRIOR));

    CurrentGame().Action.UpgradeKnowledge(0, 0, 0, "HeroTime_1");
    CHECK_FALSE(canRise(BANDIT));
    CHECK(canRise(WARRIOR));
    play.Press('g');
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());

    CurrentGame().Action.UpgradeKnowledge(0, 0, 1, "HeroTime_2");  // which also makes room for a third
    CHECK(canRise(BANDIT));
    CHECK(canRise(WARRIOR));
    play.Press('g');
    play.Tap("SmallConfirm/Canvas/Button");
    CHECK(play.UnitAt(WARRIOR)->Info().IsHero);
    CHECK_FALSE(play.UnitAt(COMRADE));
    play.Press('g');
    CHECK(ManagerUI::Instance().GetPopUp(POPUP_NAME::UpgradeHero));
}

TEST_CASE("While the next turn waits for the queue, the buttons neither end it nor open the tray") {
    Play play;
    GameManagerAnimation::Instance().AddInterval(2);
    play.Tap("ButtonNextTurn");
    play.Tap("ButtonNextTurn");
    play.Tap("Node1/Button");
    play.Wait(3);
    CHECK(CurrentGame().CurrentPlayerIndex() == 1);
    CHECK(CurrentGame().Turn() == 1);
    CHECK_FALSE(play.Shows("UnitRecruit"));
}

TEST_CASE("The question before a turn ends names the person who comes next, if one does") {
    for (const bool isAlone : {false, true}) {
        EditorDataVariable map = Field();
        map.DataSetting.ListPlayerSetting[1].IsAI = isAlone;
        Play play(std::move(map));
        ManagerLocalData::Instance().SetLocalSetting({.IsFirst = false});
        play.Tap("ButtonNextTurn");
        CHECK(play.TextOf("SmallConfirm/Canvas/Text (1)") ==
              (isAlone ? "End your turn?" : "End your turn? Red is next at the screen."));
    }
}

TEST_CASE("A computer's turn takes the buttons and keys away, and its banner skips it") {
    EditorDataVariable map = Field();
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    Play play(map);
    play.Click(play.Find("ButtonNextTurn"));
    play.Press(' ');
    CHECK_FALSE(CurrentGame().Stage.CurrentTarget());
    CHECK_FALSE(play.Shows("ButtonNextTurn"));
    CHECK(play.Shows("NodeTurnPlayer"));

    play.Click(play.Find("NodeTurnPlayer"));
    CHECK(GameManagerAnimation::Instance().InSkip());
    while (!CurrentGame().CanHumanAct()) play.Wait();
    CHECK_FALSE(GameManagerAnimation::Instance().InSkip());
    CHECK(play.Shows("ButtonNextTurn"));
    CHECK(play.TextOf("TextTurn") == "2");
}

TEST_CASE("A story line falls back to the author's language, and holds the game until it is pressed") {
    Play play;
    const TriggerEffectDialog line{"Knight", PLAYER_COLOR::Blue, {{GAME_LANGUAGE::French, "En avant !"}}};
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    queue.AddManual([&](auto done) { PlayScreen::Current().AddDialog(line, done); }, true);
    play.Wait(1);
    CHECK(play.TextOf("DialogLeft/Canvas/Text (1)") == "En avant !");
    CHECK(queue.InAnimation());

    play.Tap("ButtonNextTurn");
    CHECK_FALSE(queue.InAnimation());
    CHECK_FALSE(play.Shows("DialogLeft"));
    CHECK(CurrentGame().CurrentPlayerIndex() == 0);
}

TEST_CASE("A long speech can be scrolled to its end, and a press on it goes on") {
    Play play;
    std::string speech;
    while (speech.size() < 4900) speech += "We hold the bridge until the last wagon is over it. ";
    bool isDone = false;
    PlayScreen::Current().AddDialog({"Knight", PLAYER_COLOR::Blue, {{GAME_LANGUAGE::English, speech}}},
                                    [&] { isDone = true; });
    ScrollView& text = play.Find("DialogLeft/Canvas/Button/Scroll View").Get<ScrollView>();
    play.Wait(0.6f);
    const Vector2 middle = text.GetNode().WorldRect().Centre();
    play.Drag(middle, middle + Vector2{0, 100});
    CHECK(text.NormalizedPosition().y < 1);
    CHECK_FALSE(isDone);
    play.Click(middle);
    CHECK(isDone);
}

TEST_CASE("Every unit type's description fits its card, in every script") {
    for (const GAME_LANGUAGE language : {GAME_LANGUAGE::ChineseSimple, GAME_LANGUAGE::English, GAME_LANGUAGE::French}) {
        const TestApplication application({}, {.IsFirst = false, .Language = language});
        NodeUnitInfo& info = CreateView<NodeUnitInfo>(ManagerUI::Instance().CanvasHolder());
        for (const std::string& unitType : ConfigUnit::Instance().GetDicUnitBase().Keys()) {
            info.SetUnit(unitType);
            CheckTexts(info.GetNode());
        }
    }
}

TEST_CASE("Resting on a target opens the forecast, which adds up all that the order does to it") {
    EditorDataVariable map = Field();
    map.DataMap[RowCol{3, 5}].Unit = {.UnitType = "Knight", .Color = PLAYER_COLOR::Red};
    Play play(map);
    play.Select(WARRIOR);
    play.MoveTo(play.PixelOf({3, 5}));
    play.Wait(0.6f);
    CHECK(play.TextOf("InfoDamage/PanelFace/Text (1)") ==
          Format("Health: {0}", play.UnitAt({3, 5})->GetCurrentHealth()));
    const Rect forecast = play.Find("InfoDamage").WorldRect();
    CHECK_FALSE(forecast.Contains(play.PixelOf(WARRIOR)));
    CHECK_FALSE(forecast.Contains(play.PixelOf({3, 5})));
    play.MoveTo(play.PixelOf(CASTLE));
    CHECK_FALSE(Stage::Instance().Search("InfoDamage"));

    const BaseUnit& target = *play.UnitAt(ENEMY);
    const ActionAttemptHealth burn{.CastType = ATTEMPT_CAST_TYPE::Buff,
                                   .Producer = play.UnitAt(WARRIOR),
                                   .Consumer = &target,
                                   .DamageType = DAMAGE_TYPE::Holy,
                                   .DamageConstant = 40,
                                   .CritDamage = 50};
    const ActionAttemptHealth balm{.CastType = ATTEMPT_CAST_TYPE::Buff,
                                   .HealthType = ATTEMPT_HEALTH_TYPE::Heal,
                                   .Consumer = &target,
                                   .DamageConstant = 5};
    CreateView<InfoDamage>(*play.UnitAt(WARRIOR), target, std::vector{burn, balm});
    CHECK(play.TextOf("InfoDamage/PanelDamageAll/PanelDamage/Image (3)/Text (5)") == "If critical: 54-66");
    CHECK(play.TextOf("InfoDamage/PanelFace/Text (5)") == "Damage: 32-39");
    CHECK_FALSE(Stage::Instance().Search("InfoDamageAttribute"));  // the burner's morale doesn't count
}

TEST_CASE("A forecast explains a hopeless blow by what counts") {
    Play play;
    const BaseUnit& attacker = *play.UnitAt(WARRIOR);
    BaseUnit& target = *play.UnitAt(ENEMY);
    target.AddAttribute(GAME_ATTRIBUTE::DefendMelee, 500, ATTRIBUTE_CHANNEL::Modifier);
    const ActionAttemptHealth blow{.CastType = ATTEMPT_CAST_TYPE::SpellActive,
                                   .SpellActive = SPELL_ACTIVE::Attack,
                                   .Producer = &attacker,
                                   .Consumer = &target,
                                   .DamageRate = 1,
                                   .CritRate = -90,
                                   .CritDamage = 50};
    CreateView<InfoDamage>(attacker, target, std::vector{blow});
    const auto textOf = [&](const char* path) {
        return play.TextOf(Format("InfoDamage/PanelDamageAll/PanelDamage/{0}", path));
    };
    const int tenth = CeilToInt(static_cast<float>(attacker.GetAttribute(GAME_ATTRIBUTE::Attack)) / 10);
    CHECK(textOf("Image (1)/Text (5)") == Format("Base damage: {0}", tenth));
    CHECK(textOf("Image (3)/Image/Text_2") == "0%");
    CHECK(textOf("Image (3)/Image (3)/Text_2") == "150%");
}

TEST_CASE("A forecast counts a critical hit that is certain, and counts it once") {
    Play play;
    const BaseUnit& target = *play.UnitAt(ENEMY);
    const ActionAttemptHealth blow{.CastType = ATTEMPT_CAST_TYPE::SpellActive,
                                   .Consumer = &target,
                                   .DamageType = DAMAGE_TYPE::Holy,
                                   .DamageConstant = 40,
                                   .CritRate = 100,
                                   .CritDamage = 50};
    CreateView<InfoDamage>(*play.UnitAt(WARRIOR), target, std::vector{blow});
    CHECK(play.TextOf("InfoDamage/PanelFace/Text (5)") == "Damage: 54-66");
    CHECK(play.TextOf("InfoDamage/PanelFace/Text (6)") == "If critical: 54-66");
    CHECK(play.TextOf("InfoDamageAttribute/Image (2)/Text_2") == "150%");
}
