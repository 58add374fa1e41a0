#include <set>
#include "Places.h"
#include "engine/text/Json.h"
#include "hazards/abilities/AbilityBase.h"
#include "hazards/abilities/AbilityManager.h"
#include "localserver/rules/Skills.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"

namespace pimlo::server {

struct SkillsTest : TestCar {
    SkillsTest() {
        Road({0, 0, 0}, 0, 130);
        Start();
    }
    /// Expects that each character or pet has an ability of its own, or a way to charge the rocket, and that the game can create it.
    void KeepTheirPromises(TYPE_REWARD kind, const char* chosen, const Tables::Units& units, std::size_t count) {
        std::set<std::string> promises;
        for (const auto& [id, unit] : units.units) {
            SCOPED_TRACE(std::string(chosen) + " " + std::to_string(id) + ": " + unit.ability);
            Player player = Player::New("Pola");
            player.Set(chosen, id);
            engine::JsonValue record = engine::JsonValue::Object{};
            AddSkills(record, player, kind, units);
            EXPECT_FALSE(record["ab1"].IsNull() && record["feverRT"].IsNull());
            for (const char* ability : {"ab1", "ab2"}) {
                EXPECT_TRUE(record[ability].IsNull() || AbilityBase::Create(record[ability], *car->ctlParam)) << ability;
            }
            EXPECT_TRUE(promises.insert(unit.ability).second);
        }
        EXPECT_EQ(promises.size(), count);
    }
};

TEST_F(SkillsTest, EverybodyKeepsAPromiseOfHisOwn) {
    const Tables tables(BuildFolder() + "/content");
    KeepTheirPromises(TYPE_REWARD::car, "car", tables.cars, 20);
    KeepTheirPromises(TYPE_REWARD::pet, "pet", tables.pets, 12);
}

/// "A magnet every 15 seconds" holds no matter how long each magnet works.
TEST_F(SkillsTest, WhatComesWithTimeComesAsOftenAsItSays) {
    const Tables tables(BuildFolder() + "/content");
    engine::JsonValue record = engine::JsonValue::Object{};
    AddSkills(record, Player::New("Pola"), TYPE_REWARD::car, tables.cars);
    ASSERT_EQ(tables.cars.units.at(economy::firstCar).ability, "@ABILITY_MAGNET");
    car->mgrAbility->Create(record["ab1"]);
    Drive(3 * 15);
    EXPECT_EQ(Heard(PimloEventType::FIELD_ITEM), 3);
}

}  // namespace pimlo::server
