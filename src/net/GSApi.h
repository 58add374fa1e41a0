/*
 * Gives the server commands named methods with a single point of delivery. The public methods are
 * not virtual: they pair a command key with parameters and callbacks and hand them to the virtual
 * Send(). A subclass therefore changes the delivery of all commands by overriding that one
 * function. Callers go through GSApi::impl, which starts out as a GSApiOvix.
 */
#pragma once
#include <functional>
#include <memory>
#include <string>
#include "engine/text/Json.h"
#include "net/TYPE_ERROR_MSG.h"

namespace pimlo {

// The declaration is enough here, because the inline methods only pass on references and
// addresses. Callers that build parameters need net/DRequestParam.h.
class DRequestParam;

/// All commands of the game server. `ok` is called after the reply has updated the records in G. `no` is called when the player closes the
/// error popup, but not after errors that end or restart the game.
/// This base class has no server. It calls `ok` at once for commands that the game cannot continue without, and ignores all others.
class GSApiImpl {
public:
    using Success = std::function<void(const engine::JsonValue& reply)>;
    using Failure = std::function<void(TYPE_ERROR_MSG)>;
    using Param = const DRequestParam&;

    // Virtual, because GSApi::impl deletes a GSApiOvix through a pointer to this class.
    virtual ~GSApiImpl() = default;

    // clang-format off
    // ---- start and account
    void UnlockAllStage(Success ok, Failure no)               { Send("DEBUG_STAGE_OPEN", nullptr, ok, no); }
    // Takes a pointer because the parameters are optional. There are no callbacks, so the caller
    // does not learn how it ended.
    void Ping(const DRequestParam* rp = nullptr)              { Send("PING", rp, nullptr, nullptr); }
    // The base class answers this key with an empty reply, so `ok` must not rely on any field
    // being there. The same holds for the other three keys that it answers.
    void ReportLog(Param rp, Success ok, Failure no)          { Send("DEBUG_LOG", &rp, ok, no); }
    // Builds its own parameters and sends them without callbacks, so a failure is not reported to
    // the caller.
    void ReportRedisLog(const std::string& uid, const std::string& cate, const engine::JsonValue& data);
    void ReportWatchAd(Param rp, Success ok, Failure no)      { Send("WATCH_AD", &rp, ok, no); }
    void ReportPromotion(Param rp, Success ok, Failure no)    { Send("X_PROMOTION", &rp, ok, no); }
    void GetResources(Param rp, Success ok, Failure no)       { Send("BUNDLE", &rp, ok, no); }
    void CheckAccounts(Param rp, Success ok, Failure no)      { Send("CHECK", &rp, ok, no); }
    void InitAccount(Param rp, Success ok, Failure no)        { Send("INIT", &rp, ok, no); }
    void ExitApp()                                            { Send("EXIT", nullptr, nullptr, nullptr); }
    void Unregist(Success ok, Failure no)                     { Send("USER_UNREG", nullptr, ok, no); }
    void UnregistCancel(Param rp, Success ok, Failure no)     { Send("USER_UNREG_CANCEL", &rp, ok, no); }
    void SleepCancel(Param rp, Success ok, Failure no)        { Send("USER_SLEEP_CANCEL", &rp, ok, no); }
    void ChangeAlarmStatus(Param rp, Success ok, Failure no)  { Send("USER_ALARM", &rp, ok, no); }
    void ChangeCharacter(Param rp, Success ok, Failure no)    { Send("USER_CPE", &rp, ok, no); }
    void ChangeNickname(Param rp, Success ok, Failure no)     { Send("USER_NICK", &rp, ok, no); }
    void VerifyCoupon(Param rp, Success ok, Failure no)       { Send("COUPON", &rp, ok, no); }

    // ---- friends
    void GetFriends(Param rp, Success ok, Failure no)         { Send("FRIEND", &rp, ok, no); }
    void InvateFriends(Param rp, Success ok, Failure no)      { Send("FRIEND_INVITE", &rp, ok, no); }
    // The compiler cannot check the keys, and the method names are no guide to them: this one
    // sends FRIEND_SEND_BATTERY. Search for the key as well as the name when tracing a command.
    void SendKey(Param rp, Success ok, Failure no)            { Send("FRIEND_SEND_BATTERY", &rp, ok, no); }
    void AskKey(Param rp, Success ok, Failure no)             { Send("FRIEND_REQUEST_BATTERY", &rp, ok, no); }

    // ---- lobby
    void GetGameLobby(Param rp, Success ok, Failure no)       { Send("LOBBY_CHAPTER", &rp, ok, no); }
    // RequestCrazyInfo() sends the chapter as "crazy" and expects the lobby under "cra" in the
    // reply.
    void GetCrazyLobby(Param rp, Success ok, Failure no)      { Send("LOBBY_CRAZY", &rp, ok, no); }
    // The key is passed on exactly as written here. Another spelling would name another command.
    void GetKeyStatus(Success ok, Failure no)                 { Send("BATTREY_CHECK", nullptr, ok, no); }
    void ClaimEventRewards(Success ok, Failure no)            { Send("EVENT", nullptr, ok, no); }
    void ClaimSpinRewards(Success ok, Failure no)             { Send("SPIN_GET", nullptr, ok, no); }
    void ClaimPotRewards(Success ok, Failure no)              { Send("POT_GET", nullptr, ok, no); }
    void ClaimCollectionRewards(Param rp, Success ok, Failure no) { Send("COLLECTION_GET", &rp, ok, no); }
    void GetQuestProgress(Param rp, Success ok, Failure no)   { Send("QUEST", &rp, ok, no); }
    void ClaimQuestRewards(Param rp, Success ok, Failure no)  { Send("QUEST_GET", &rp, ok, no); }
    void GetMailList(Success ok, Failure no)                  { Send("MAIL", nullptr, ok, no); }
    void ReadMail(Param rp, Success ok, Failure no)           { Send("MAIL_READ", &rp, ok, no); }

    // ---- shops
    void GetCubeShopProducts(Success ok, Failure no)          { Send("SHOP_CUBE", nullptr, ok, no); }
    void GetCoinShopProducts(Success ok, Failure no)          { Send("SHOP_COIN", nullptr, ok, no); }
    void GetEventShopProducts(Success ok, Failure no)         { Send("SHOP_EVENT", nullptr, ok, no); }
    void GetGatchaShopProducts(Success ok, Failure no)        { Send("SHOP_GATCHA", nullptr, ok, no); }
    void BuyKey(Param rp, Success ok, Failure no)             { Send("BUY_BATTERY", &rp, ok, no); }
    void BuyGatcha(Param rp, Success ok, Failure no)          { Send("BUY_GATCHA", &rp, ok, no); }
    void BuyEvent(Param rp, Success ok, Failure no)           { Send("BUY_EVENT", &rp, ok, no); }
    void BuyCoin(Param rp, Success ok, Failure no)            { Send("BUY_COIN", &rp, ok, no); }
    void BuyCoinAmount(Param rp, Success ok, Failure no)      { Send("BUY_COIN_AMOUNT", &rp, ok, no); }
    void BuyRevive(Param rp, Success ok, Failure no)          { Send("ITEM_BUY_RETRY_REVIVE", &rp, ok, no); }
    void BuyRetryCrazyMode(Param rp, Success ok, Failure no)  { Send("ITEM_BUY_RETRY_CRAZY", &rp, ok, no); }

    // ---- games
    void PrepareAdventureMode(Param rp, Success ok, Failure no) { Send("GAME_STAGE_READY", &rp, ok, no); }
    // The flag selects only the key. Parameters and callbacks are passed on the same way in both
    // cases.
    void StartAdventureMode(bool isTutorial, Param rp, Success ok, Failure no) { Send(isTutorial ? "GAME_TUTORIAL_INIT" : "GAME_STAGE_INIT", &rp, ok, no); }
    // Short form for stages other than the tutorial. The number of arguments tells the two
    // overloads apart.
    void StartAdventureMode(Param rp, Success ok, Failure no) { StartAdventureMode(false, rp, ok, no); }
    // The outcome reaches Send() only through the key: true sends GAME_STAGE_CLEAR, false
    // GAME_STAGE_FAIL. It is not added to `rp`.
    void ReportAdventureModeResult(bool isClear, Param rp, Success ok, Failure no) { Send(isClear ? "GAME_STAGE_CLEAR" : "GAME_STAGE_FAIL", &rp, ok, no); }
    void PrepareCrazyMode(Param rp, Success ok, Failure no)   { Send("GAME_CRAZY_READY", &rp, ok, no); }
    void StartCrazyMode(Param rp, Success ok, Failure no)     { Send("GAME_CRAZY_INIT", &rp, ok, no); }
    void ReportCrazyModeResult(bool isClear, Param rp, Success ok, Failure no) { Send(isClear ? "GAME_CRAZY_CLEAR" : "GAME_CRAZY_FAIL", &rp, ok, no); }
    // Needs no parameters of its own, unlike the preparation of the adventure and crazy modes, so
    // Send() gets null.
    void PrepareRace2Mode(Success ok, Failure no)             { Send("GAME_RACE2_READY", nullptr, ok, no); }
    void StartRace2Mode(Param rp, Success ok, Failure no)     { Send("GAME_RACE2_INIT", &rp, ok, no); }
    // Has one key for every outcome, unlike the results of the adventure and crazy modes. Whatever
    // the server has to know about the outcome must be in `rp`.
    void ReportRace2ModeResult(Param rp, Success ok, Failure no) { Send("GAME_RACE2_RESULT", &rp, ok, no); }
    void PrepareRace5Mode(Success ok, Failure no)             { Send("GAME_RACE5_READY", nullptr, ok, no); }
    void StartRace5Mode(Param rp, Success ok, Failure no)     { Send("GAME_RACE5_INIT", &rp, ok, no); }
    void ReportRace5ModeResult(Param rp, Success ok, Failure no) { Send("GAME_RACE5_RESULT", &rp, ok, no); }
    // WatchRace() fills in "replayType" and "rtid". The type is sent as a number: vs5 as 1, vs2 as
    // 2.
    void GetRaceReplay(Param rp, Success ok, Failure no)      { Send("GAME_RACE_REPLAY", &rp, ok, no); }
    void GetRaceRecords(Success ok, Failure no)               { Send("GAME_RACE_RECORD", nullptr, ok, no); }
    void GetRaceRanks(Success ok, Failure no)                 { Send("GAME_RACE_RANK", nullptr, ok, no); }
    // clang-format on

protected:
    /// Without `rp`, only the default parameters are sent.
    virtual void Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure& no);
};

/// Sends the commands to the game server.
class GSApiOvix : public GSApiImpl {
protected:
    // `rp` and the callbacks are only borrowed for the duration of the call, and `rp` is often a
    // temporary, as in RequestCrazyInfo(). An override that works on after returning must copy
    // what it needs. Here ToForm() makes a form of its own from the parameters.
    void Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure& no) override;
};

// Owns the one object through which the whole program sends its commands. Assigning a plain
// GSApiImpl makes the game run without a server. An assignment destroys the previous object, so
// callers should go through `impl` each time and not keep a pointer to what it holds.
struct GSApi {
    inline static std::unique_ptr<GSApiImpl> impl = std::make_unique<GSApiOvix>();
};

}  // namespace pimlo
