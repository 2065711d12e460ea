/*
 * Holds compile-time constants only, with no state and no order of calls. Open records such as
 * AwardBoxData take one as their static Id, so the type of a record already tells which screen it
 * belongs to, and IsShownScene is asked with such an id. GetSessionNameByID and GetSessionPathByID
 * cut one at its last "/". As inline variables they are one object each in the whole program, and
 * since they view string literals, a copied view stays valid until the program ends.
 */
#pragma once
#include <string_view>

// The identifiers of all screens. Each is the path of the screen's template; the part after the last "/" names the
// screen's root node. Tables compare them letter by letter, so their odd spellings stay.
namespace UISessionID {
// Not a path: it has no "/", so GetSessionNameByID gives back the whole word and
// GetSessionPathByID an empty text.
inline constexpr std::string_view INVALID = "INVALID";

// A worked example of the cut: GetSessionNameByID gives "ArenaBattleStatistics",
// GetSessionPathByID gives "Assets/Res_Cn/Prefabs/UI2/Arena", without a slash at its end.
inline constexpr std::string_view ArenaBattleStatistics = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaBattleStatistics";
inline constexpr std::string_view ArenaHome = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaHome";
inline constexpr std::string_view ArenaInstruct = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaInstruct";
inline constexpr std::string_view ArenaRule = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaRule";
inline constexpr std::string_view ArenaRecord = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaRecord";
inline constexpr std::string_view ArenaTop = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaTop";
inline constexpr std::string_view ArenaBattleLoading = "Assets/Res_Cn/Prefabs/UI2/Arena/ArenaBattleLoading";

inline constexpr std::string_view BabelHome = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelHome";
inline constexpr std::string_view BabelBattleStatistics = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelBattleStatistics";
inline constexpr std::string_view BabelExploreFinish = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelExploreFinish";
// The text of this id is also the beginning of BabelExploreFinish. Ids have to be compared whole;
// a test for the beginning would take one screen for the other.
inline constexpr std::string_view BabelExplore = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelExplore";
inline constexpr std::string_view BabelRule = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelRule";
inline constexpr std::string_view BabelRevive = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelRevive";
inline constexpr std::string_view BabelTop = "Assets/Res_Cn/Prefabs/UI2/Babel/BabelTop";

// Folder and template share one name here, so the word stands twice in the path. Only the cut at
// the last "/" tells the two apart; a search for the first "Backpack" would stop at the folder.
inline constexpr std::string_view Backpack = "Assets/Res_Cn/Prefabs/UI2/Backpack/Backpack";
inline constexpr std::string_view TradeInformation = "Assets/Res_Cn/Prefabs/UI2/Backpack/TradeInformation";
inline constexpr std::string_view SelectAward = "Assets/Res_Cn/Prefabs/UI2/Backpack/SelectAward";

inline constexpr std::string_view BalloonGame = "Assets/Res_Cn/Prefabs/UI2/Balloon/BalloonGame";
inline constexpr std::string_view BalloonRule = "Assets/Res_Cn/Prefabs/UI2/Balloon/BalloonRule";
inline constexpr std::string_view BalloonStageReward = "Assets/Res_Cn/Prefabs/UI2/Balloon/BalloonStageReward";
inline constexpr std::string_view BalloonTop = "Assets/Res_Cn/Prefabs/UI2/Balloon/BalloonTop";
inline constexpr std::string_view BalloonFinish = "Assets/Res_Cn/Prefabs/UI2/Balloon/BalloonFinish";

// The folder is BattleOptions, not the name of the screen. PvEOptionsData, in LevelData.h, is what
// it is opened with.
inline constexpr std::string_view PvEOptions = "Assets/Res_Cn/Prefabs/UI2/BattleOptions/PvEOptions";

// The constant is shorter than the template: the last part is "SettlementPanel", and that is what
// GetSessionNameByID returns. Code that looks for a node called "Settlement" would not match it.
inline constexpr std::string_view Settlement = "Assets/Res_Cn/Prefabs/UI2/BattleStatistics/SettlementPanel";
// Broken after the equals sign for its length only. The literal itself stays in one piece, so a
// search for the full path still finds it.
inline constexpr std::string_view BattleStatisticsHurt =
    "Assets/Res_Cn/Prefabs/UI2/BattleStatistics/BattleStatisticsHurt";

// BattleUIData carries this id, together with the battle mode and a pointer to the level's type
// row, which is null unless the opener sets it.
inline constexpr std::string_view BattleUI = "Assets/Res_Cn/Prefabs/UI2/BattleUI/BattleUI";
// Lies in the folder of BattleUI, so GetSessionPathByID gives the same text for both. The path
// alone therefore doesn't identify a screen.
inline constexpr std::string_view HeroInfoShow = "Assets/Res_Cn/Prefabs/UI2/BattleUI/HeroInfoShow";

inline constexpr std::string_view BgSprite = "Assets/Res_Cn/Prefabs/UI2/BgSprite/BgSprite";

// CardUpgradeData names only the hero. The tab comes from what SetCardUpgradeType stored, so that
// has to be set before the screen opens.
inline constexpr std::string_view CardUpgrade = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardUpgrade";
inline constexpr std::string_view CardReset = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardReset";
inline constexpr std::string_view CardUpUniversalStone = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardUpUniversalStone";
inline constexpr std::string_view SelectMaterial = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/SelectMaterial";
// RoleAttributeData belongs to this one; it carries a hero like CardUpgradeData does, but also a
// callback for the moment when the player closes the screen.
inline constexpr std::string_view RoleAttribute = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/RoleAttribute";
inline constexpr std::string_view CardStarUpgrade = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardStarUpgrade";
// Also the beginning of CardUpQualityConsume and CardUpQualityTips, so three ids answer to a test
// for this beginning.
inline constexpr std::string_view CardUpQuality = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardUpQuality";
inline constexpr std::string_view CardUpQualityConsume = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardUpQualityConsume";
inline constexpr std::string_view CardUpQualityTips = "Assets/Res_Cn/Prefabs/UI2/CardUpgrade/CardUpQualityTips";

inline constexpr std::string_view Chat = "Assets/Res_Cn/Prefabs/UI2/Chat/Chat";

// The second folder is written "Res_CN" here, with a capital N, unlike the other Clean screens. A
// letter by letter test for the beginning "Assets/Res_Cn/" leaves this id out, and
// GetSessionPathByID gives it another path than CleanEvent.
inline constexpr std::string_view CleanHome = "Assets/Res_CN/Prefabs/UI2/Clean/CleanHome";
inline constexpr std::string_view CleanEvent = "Assets/Res_Cn/Prefabs/UI2/Clean/CleanEvent";
inline constexpr std::string_view CleanRecording = "Assets/Res_Cn/Prefabs/UI2/Clean/CleanRecording";
inline constexpr std::string_view CleanRule = "Assets/Res_Cn/Prefabs/UI2/Clean/CleanRule";
inline constexpr std::string_view CleanStageReward = "Assets/Res_Cn/Prefabs/UI2/Clean/CleanStageReward";
inline constexpr std::string_view CleanEventResult = "Assets/Res_Cn/Prefabs/UI2/Clean/CleanEventResult";

inline constexpr std::string_view CorpsPreset = "Assets/Res_Cn/Prefabs/UI2/Corps/CorpsPreset";
inline constexpr std::string_view CorpsFormation = "Assets/Res_Cn/Prefabs/UI2/Corps/CorpsFormation";

// "ArenaBattleStatistics" also ends this id, so a test for the ending without the "/" before it
// would confuse it with the screen of the Arena folder.
inline constexpr std::string_view CrownArenaBattleStatistics =
    "Assets/Res_Cn/Prefabs/UI2/Crown/CrownArenaBattleStatistics";
inline constexpr std::string_view CrownArenaHome = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownArenaHome";
inline constexpr std::string_view CrownAward = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownAward";
inline constexpr std::string_view CrownLog = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownLog";
inline constexpr std::string_view CrownTop = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownTop";
inline constexpr std::string_view CrownBattleLoading = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownBattleLoading";
inline constexpr std::string_view CrownSweep = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownSweep";
inline constexpr std::string_view CrownHisRankUp = "Assets/Res_Cn/Prefabs/UI2/Crown/CrownHisRankUp";

// The whole id is the beginning of the five others in this folder, as the screen has the name that
// the others extend.
inline constexpr std::string_view Emblem = "Assets/Res_Cn/Prefabs/UI2/Emblem/Emblem";
inline constexpr std::string_view EmblemUpgrade = "Assets/Res_Cn/Prefabs/UI2/Emblem/EmblemUpgrade";
inline constexpr std::string_view EmblemCompose = "Assets/Res_Cn/Prefabs/UI2/Emblem/EmblemCompose";
inline constexpr std::string_view EmblemCtrlSelectType = "Assets/Res_Cn/Prefabs/UI2/Emblem/EmblemCtrlSelectType";
inline constexpr std::string_view EmblemUpStarFinish = "Assets/Res_Cn/Prefabs/UI2/Emblem/EmblemUpStarFinish";
inline constexpr std::string_view EmblemUpgradeFinish = "Assets/Res_Cn/Prefabs/UI2/Emblem/EmblemUpgradeFinish";

inline constexpr std::string_view EventHome = "Assets/Res_Cn/Prefabs/UI2/Event/EventHome";
inline constexpr std::string_view DailySignOn = "Assets/Res_Cn/Prefabs/UI2/Event/DailySignOn";
inline constexpr std::string_view DailySupply = "Assets/Res_Cn/Prefabs/UI2/Event/DailySupply";
inline constexpr std::string_view FirstOpen = "Assets/Res_Cn/Prefabs/UI2/Event/FirstOpen";
inline constexpr std::string_view FirstPay = "Assets/Res_Cn/Prefabs/UI2/Event/FirstPay";
inline constexpr std::string_view DailyFirstPay = "Assets/Res_Cn/Prefabs/UI2/Event/DailyFirstPay";
inline constexpr std::string_view SinglePay = "Assets/Res_Cn/Prefabs/UI2/Event/SinglePay";
inline constexpr std::string_view ContinuityPay = "Assets/Res_Cn/Prefabs/UI2/Event/ContinuityPay";
inline constexpr std::string_view TopPay = "Assets/Res_Cn/Prefabs/UI2/Event/TopPay";
inline constexpr std::string_view EnergyReward = "Assets/Res_Cn/Prefabs/UI2/Event/EnergyReward";
inline constexpr std::string_view AccumulateSignIn = "Assets/Res_Cn/Prefabs/UI2/Event/AccumulateSignIn";
inline constexpr std::string_view AccumulatePay = "Assets/Res_Cn/Prefabs/UI2/Event/AccumulatePay";
inline constexpr std::string_view AlchemyTime = "Assets/Res_Cn/Prefabs/UI2/Event/AlchemyTime";
// Not the same as TimeCard, which lies in the Shop folder. Both have to be named in full wherever
// one of them is meant.
inline constexpr std::string_view TimeCardEvent = "Assets/Res_Cn/Prefabs/UI2/Event/TimeCardEvent";
inline constexpr std::string_view GrowUpFund = "Assets/Res_Cn/Prefabs/UI2/Event/GrowUpFund";
inline constexpr std::string_view CreateSignOn = "Assets/Res_Cn/Prefabs/UI2/Event/CreateSignOn";
// "Leve" is spelled so in the constant and in the path. Changing the path alone would make it name
// another template, although everything would still compile.
inline constexpr std::string_view EventLeveOpen = "Assets/Res_Cn/Prefabs/UI2/Event/EventLeveOpen";
inline constexpr std::string_view SoulChip = "Assets/Res_Cn/Prefabs/UI2/Event/SoulChip";
inline constexpr std::string_view AccumulateConsume = "Assets/Res_Cn/Prefabs/UI2/Event/AccumulateConsume";
inline constexpr std::string_view ActivityByWorldBoss = "Assets/Res_Cn/Prefabs/UI2/Event/ActivityByWorldBoss";
inline constexpr std::string_view MiniGameRdClear = "Assets/Res_Cn/Prefabs/UI2/Event/MiniGameRdClear";
inline constexpr std::string_view HeroTopPay = "Assets/Res_Cn/Prefabs/UI2/Event/HeroTopPay";
inline constexpr std::string_view VipWelfare = "Assets/Res_Cn/Prefabs/UI2/Event/VipWelfare";
inline constexpr std::string_view VipGift = "Assets/Res_Cn/Prefabs/UI2/Event/VipGift";
// EventTipsData is its open record, and the node in it is the widget that is held, over which the
// explanation appears.
inline constexpr std::string_view EventTips = "Assets/Res_Cn/Prefabs/UI2/Event/EventTips";

inline constexpr std::string_view ExpeditionFailure = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionFailure";
inline constexpr std::string_view ExpeditionFinish = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionFinish";
inline constexpr std::string_view ExpeditionEvent = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionEvent";
inline constexpr std::string_view ExpeditionHome = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionHome";
inline constexpr std::string_view ExpeditionRecording = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionRecording";
inline constexpr std::string_view ExpeditionRule = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionRule";
inline constexpr std::string_view ExpeditionStageReward = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionStageReward";
inline constexpr std::string_view ExpeditionLoad = "Assets/Res_Cn/Prefabs/UI2/Expedition/ExpeditionLoad";

inline constexpr std::string_view Forge = "Assets/Res_Cn/Prefabs/UI2/Forge/Forge";
inline constexpr std::string_view ForgeOperate = "Assets/Res_Cn/Prefabs/UI2/Forge/ForgeOperate";
inline constexpr std::string_view ForgeOperateSelItem = "Assets/Res_Cn/Prefabs/UI2/Forge/ForgeOperateSelItem";

// The template is called "GemCtrl", so the root node has that name and not "Gem". Its id is also
// the beginning of GemCtrlSelectType.
inline constexpr std::string_view Gem = "Assets/Res_Cn/Prefabs/UI2/Gem/GemCtrl";
inline constexpr std::string_view GemUpgrade = "Assets/Res_Cn/Prefabs/UI2/Gem/GemUpgrade";
inline constexpr std::string_view GemCtrlSelectType = "Assets/Res_Cn/Prefabs/UI2/Gem/GemCtrlSelectType";
inline constexpr std::string_view GemPokedex = "Assets/Res_Cn/Prefabs/UI2/Gem/GemPokedex";
inline constexpr std::string_view GemPokedexInfo = "Assets/Res_Cn/Prefabs/UI2/Gem/GemPokedexInfo";
inline constexpr std::string_view GemInfo = "Assets/Res_Cn/Prefabs/UI2/Gem/GemInfo";
inline constexpr std::string_view GemInfoTwo = "Assets/Res_Cn/Prefabs/UI2/Gem/GemInfoTwo";
inline constexpr std::string_view GemUpFinish = "Assets/Res_Cn/Prefabs/UI2/Gem/GemUpFinish";
// GemSetInfoData takes two numbers, the set and how many of its gems the hero wears; both are 0
// unless the opener fills them.
inline constexpr std::string_view GemSetInfo = "Assets/Res_Cn/Prefabs/UI2/Gem/GemSetInfo";
// GemConfigData has a 64-bit id, that of a gem the player owns. ItemInfo holds the same kind of
// number in GemId, while its Id is a plain int.
inline constexpr std::string_view GemConfig = "Assets/Res_Cn/Prefabs/UI2/Gem/GemConfig";
inline constexpr std::string_view GemUpSelectType = "Assets/Res_Cn/Prefabs/UI2/Gem/GemUpSelectType";

// Shares its folder with the other screens whose names end in "Home", but not with ArenaHome,
// BabelHome and the like, which lie in folders of their own.
inline constexpr std::string_view Home = "Assets/Res_Cn/Prefabs/UI2/Home/Home";
inline constexpr std::string_view FactoryHome = "Assets/Res_Cn/Prefabs/UI2/Home/FactoryHome";
inline constexpr std::string_view AlchemyHome = "Assets/Res_Cn/Prefabs/UI2/Home/AlchemyHome";
inline constexpr std::string_view ZCHome = "Assets/Res_Cn/Prefabs/UI2/Home/ZCHome";
inline constexpr std::string_view PlayInfo = "Assets/Res_Cn/Prefabs/UI2/Home/PlayInfo";

inline constexpr std::string_view HuntingBattleStatistics = "Assets/Res_Cn/Prefabs/UI2/Hunting/HuntingBattleStatistics";
inline constexpr std::string_view HuntingHome = "Assets/Res_Cn/Prefabs/UI2/Hunting/HuntingHome";
inline constexpr std::string_view HuntingSnatch = "Assets/Res_Cn/Prefabs/UI2/Hunting/HuntingSnatch";
inline constexpr std::string_view HuntingFind = "Assets/Res_Cn/Prefabs/UI2/Hunting/HuntingFind";
inline constexpr std::string_view FindFinish = "Assets/Res_Cn/Prefabs/UI2/Hunting/FindFinish";
inline constexpr std::string_view HuntingFindSelTime = "Assets/Res_Cn/Prefabs/UI2/Hunting/HuntingFindSelTime";
inline constexpr std::string_view HuntingRule = "Assets/Res_Cn/Prefabs/UI2/Hunting/HuntingRule";
inline constexpr std::string_view FindRecording = "Assets/Res_Cn/Prefabs/UI2/Hunting/FindRecording";
inline constexpr std::string_view SnatchRecording = "Assets/Res_Cn/Prefabs/UI2/Hunting/SnatchRecording";

// The template begins with a small n, so "NLevel" and the last part "nLevel" differ when compared
// letter by letter.
inline constexpr std::string_view NLevel = "Assets/Res_Cn/Prefabs/UI2/Level/nLevel";
inline constexpr std::string_view EventBattleEnd = "Assets/Res_Cn/Prefabs/UI2/Level/EventBattleEnd";
// Two spellings to keep: the folder is "Ui2" with a small i, and the last part is
// "LevelInformation" without the "PvE" of the constant. GetSessionPathByID therefore gives another
// text than for NLevel, though both seem to lie in the same folder.
inline constexpr std::string_view PvELevelInformation = "Assets/Res_Cn/Prefabs/Ui2/Level/LevelInformation";
inline constexpr std::string_view EventResult = "Assets/Res_Cn/Prefabs/UI2/Level/EventResult";
// The template drops "Level" from the name: the last part is "nJiangLi". NLevelJiangLiData passes
// a chapter id in cfg.
inline constexpr std::string_view NLevelJiangLi = "Assets/Res_Cn/Prefabs/UI2/Level/nJiangLi";
inline constexpr std::string_view LevelTop = "Assets/Res_Cn/Prefabs/UI2/Level/LevelTop";
// Stands in the Level folder, not in Event, like the other screens of this group whose names begin
// with "Event". EventLvChooseData needs only the chapter; EventLevelInformationData adds the level
// to it.
inline constexpr std::string_view EventLvChoose = "Assets/Res_Cn/Prefabs/UI2/Level/EventLvChoose";
inline constexpr std::string_view EventLevelInformation = "Assets/Res_Cn/Prefabs/UI2/Level/EventLevelInformation";

inline constexpr std::string_view LiangJin = "Assets/Res_Cn/Prefabs/UI2/LiangJin/LiangJin";
inline constexpr std::string_view LiangJinYiLan = "Assets/Res_Cn/Prefabs/UI2/LiangJin/LiangJinYiLan";

// LoadOpenData is the record of this spinner. The request is sent from its callback once the
// spinner is up, so whoever opens it should not send the request as well.
inline constexpr std::string_view Load = "Assets/Res_Cn/Prefabs/UI2/Loading/Load";
inline constexpr std::string_view LocalLoad = "Assets/Res_Cn/Prefabs/UI2/Loading/LocalLoad";
// Written with "Res_CN" like CleanHome. Apart from that one letter its path equals that of Load,
// so a comparison that ignores case would put both into one folder, and the exact one doesn't.
inline constexpr std::string_view Loading = "Assets/Res_CN/Prefabs/UI2/Loading/Loading";

inline constexpr std::string_view Logon = "Assets/Res_Cn/Prefabs/UI2/Logon/Logon";

inline constexpr std::string_view Mail = "Assets/Res_Cn/Prefabs/UI2/Mail/Mail";
inline constexpr std::string_view MailInterface = "Assets/Res_Cn/Prefabs/UI2/Mail/MailInterface";

inline constexpr std::string_view MainPage = "Assets/Res_Cn/Prefabs/UI2/MainPage/MainPage";

inline constexpr std::string_view Mission = "Assets/Res_Cn/Prefabs/UI2/Mission/Mission";

// OwnDownCardData sets the hero that the strip marks; its 0 by default is simply the unset value.
inline constexpr std::string_view OwnDownCard = "Assets/Res_Cn/Prefabs/UI2/OwnDownCard/OwnDownCard";

// This group lies one folder deeper, in "POP/Other". Code that counted the folders from the start
// would take "Other" for the screen; the cut at the last "/" works at any depth.
inline constexpr std::string_view Alert = "Assets/Res_Cn/Prefabs/UI2/POP/Other/Alert";
inline constexpr std::string_view Prompt = "Assets/Res_Cn/Prefabs/UI2/POP/Other/Prompt";
// AlertQuitData decides between its two forms: with strAlone there is one button, without it there
// are two. The optional makes even an empty strAlone count as there.
inline constexpr std::string_view AlertQuit = "Assets/Res_Cn/Prefabs/UI2/POP/Other/AlertQuit";
inline constexpr std::string_view TeamsUpgrade = "Assets/Res_Cn/Prefabs/UI2/POP/Other/TeamsUpgrade";
// Two ids begin with these letters, this one and NItemGetWayInfo. NItemData needs the pressed
// widget as well as the item, since the tip takes its height from it.
inline constexpr std::string_view NItem = "Assets/Res_Cn/Prefabs/UI2/POP/Other/NItem";
inline constexpr std::string_view PromptTips = "Assets/Res_Cn/Prefabs/UI2/POP/Other/PromptTips";
inline constexpr std::string_view MessagesTypeOne = "Assets/Res_Cn/Prefabs/UI2/POP/Other/MessagesTypeOne";
inline constexpr std::string_view MessagesTypeTwo = "Assets/Res_Cn/Prefabs/UI2/POP/Other/MessagesTypeTwo";
// One screen with two uses: MessagesTypeFourData with a callback asks for a name, and without one
// for a gift code, so leaving the callback out changes what the screen does.
inline constexpr std::string_view MessagesTypeFour = "Assets/Res_Cn/Prefabs/UI2/POP/Other/MessagesTypeFour";
inline constexpr std::string_view Dialog = "Assets/Res_Cn/Prefabs/UI2/POP/Other/Dialog";
inline constexpr std::string_view Prop2 = "Assets/Res_Cn/Prefabs/UI2/POP/Other/Prop2";
inline constexpr std::string_view MinDialog = "Assets/Res_Cn/Prefabs/UI2/POP/Other/MinDialog";
inline constexpr std::string_view RecoverTime = "Assets/Res_Cn/Prefabs/UI2/POP/Other/RecoverTime";
// Its list is best built with ItemInfos, which turns the rewards of an answer into ItemInfo
// records and keeps their order.
inline constexpr std::string_view AwardBox = "Assets/Res_Cn/Prefabs/UI2/POP/Other/AwardBox";
inline constexpr std::string_view GetCard = "Assets/Res_Cn/Prefabs/UI2/POP/Other/GetCard";
inline constexpr std::string_view NPlayTeamInfo = "Assets/Res_Cn/Prefabs/UI2/POP/Other/NPlayTeamInfo";
inline constexpr std::string_view SkillIntroduce = "Assets/Res_Cn/Prefabs/UI2/POP/Other/SkillIntroduce";
// SweepResult builds the record for this screen, one inner list for each run. Its callback comes
// on every press of a close button, so it has to bear being called more than once.
inline constexpr std::string_view SweepAwardBox = "Assets/Res_Cn/Prefabs/UI2/POP/Other/SweepAwardBox";
// The UISession field of its record holds another id from this list, that of the screen which
// asked. It is a string_view and owns nothing; constants from here can be put into it without a
// thought for their lifetime.
inline constexpr std::string_view NItemGetWayInfo = "Assets/Res_Cn/Prefabs/UI2/POP/Other/NItemGetWayInfo";
inline constexpr std::string_view Notice = "Assets/Res_Cn/Prefabs/UI2/POP/Other/Notice";

// ShopData chooses the tab; an opener that sets nothing gets shop_tab::General.
inline constexpr std::string_view Shop = "Assets/Res_Cn/Prefabs/UI2/Shop/Shop";
inline constexpr std::string_view ShopPromptTips = "Assets/Res_Cn/Prefabs/UI2/Shop/ShopPromptTips";
inline constexpr std::string_view VipUpgrade = "Assets/Res_Cn/Prefabs/UI2/Shop/VipUpgrade";
// The counterpart in the Event folder is TimeCardEvent, under a different path and a different
// last part.
inline constexpr std::string_view TimeCard = "Assets/Res_Cn/Prefabs/UI2/Shop/TimeCard";

inline constexpr std::string_view StoryMain = "Assets/Res_Cn/Prefabs/UI2/Story/StoryMain";
// The beginning of StoryMain, StorySkip and StoryLog too. StoryData belongs to this id:
// thecallback comes only after the natural end of the last script, CallbackOnHide also when the
// story is skipped.
inline constexpr std::string_view Story = "Assets/Res_Cn/Prefabs/UI2/Story/Story";
inline constexpr std::string_view StorySkip = "Assets/Res_Cn/Prefabs/UI2/Story/StorySkip";
inline constexpr std::string_view StoryLog = "Assets/Res_Cn/Prefabs/UI2/Story/StoryLog";
inline constexpr std::string_view HeroDebut = "Assets/Res_Cn/Prefabs/UI2/Story/HeroDebut";

inline constexpr std::string_view StudentsRegister = "Assets/Res_Cn/Prefabs/UI2/StudentsRegister/StudentsRegister";

inline constexpr std::string_view TopHome = "Assets/Res_Cn/Prefabs/UI2/Top/TopHome";
inline constexpr std::string_view TotalForceTop = "Assets/Res_Cn/Prefabs/UI2/Top/TotalForceTop";
inline constexpr std::string_view TotalStarTop = "Assets/Res_Cn/Prefabs/UI2/Top/TotalStarTop";
inline constexpr std::string_view ActivityHeroTop = "Assets/Res_Cn/Prefabs/UI2/Top/ActivityHeroTop";

inline constexpr std::string_view WorldBossRule = "Assets/Res_Cn/Prefabs/UI2/WorldBoss/WorldBossRule";
inline constexpr std::string_view WorldBossDayTop = "Assets/Res_Cn/Prefabs/UI2/WorldBoss/WorldBossDayTop";
inline constexpr std::string_view WorldBossWeekTop = "Assets/Res_Cn/Prefabs/UI2/WorldBoss/WorldBossWeekTop";
// Though it stands in the middle of the group, its text begins all the others here.
// ActivityByWorldBoss is not among them; it lies in the Event folder.
inline constexpr std::string_view WorldBoss = "Assets/Res_Cn/Prefabs/UI2/WorldBoss/WorldBoss";
inline constexpr std::string_view WorldBossFinish = "Assets/Res_Cn/Prefabs/UI2/WorldBoss/WorldBossFinish";
}  // namespace UISessionID
