/*
 * Follows the shared material of a small object tree while MaterialColorManager makes it white,
 * grey or transparent and then reverts it. Most checks compare addresses, since what matters is
 * which material a part uses and whether an earlier one comes back.
 */
#include <gtest/gtest.h>
#include "data/looks/MaterialColorManager.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"

using namespace pimlo;
using engine::Material;
using engine::MeshRenderer;
using engine::world;

TEST(MaterialColours, AnObjectChangesItsLookAndGetsItsOwnBack) {
    world.Clear();
    Material own;
    engine::SceneObject& boss = world.Create("Boss");
    auto& body = boss.Add<MeshRenderer>();
    auto& hat = world.Create("Hat", &boss).Add<MeshRenderer>();
    auto& shadow = world.Create("shadowDummy", &boss).Add<MeshRenderer>();
    for (MeshRenderer* part : {&body, &hat, &shadow}) part->SetSharedMaterial(own);
    auto& colours = MaterialColorManager::instance();

    colours.SetWhite(boss, 0.5f);
    EXPECT_EQ(body.SharedMaterial().colour.a, 0.5f);
    // Both parts began with the same material, so one changed copy serves them both. The part
    // named shadowDummy is left out.
    EXPECT_EQ(&body.SharedMaterial(), &hat.SharedMaterial());
    EXPECT_EQ(&shadow.SharedMaterial(), &own);

    colours.ChangeIntoGrey(boss);
    const Material* const grey = &body.SharedMaterial();
    colours.ChangeIntoGrey(boss);
    EXPECT_EQ(&body.SharedMaterial(), grey);

    colours.SetAlpha(boss, 0.3f);  // keeps the grey
    EXPECT_EQ(&body.SharedMaterial(), grey);
    // Full opacity brings back the part's own material, yet the grey one is remembered and returns
    // with the next lower alpha.
    colours.SetAlpha(boss, 1);
    EXPECT_EQ(&body.SharedMaterial(), &own);
    colours.SetAlpha(boss, 0.3f);
    EXPECT_EQ(&body.SharedMaterial(), grey);

    colours.RevertMaterial(boss);
    // Reverting a second time must do no harm.
    colours.RevertMaterial(boss);
    EXPECT_EQ(&hat.SharedMaterial(), &own);
    colours.SetBrightness(shadow.Owner(), 2);
    EXPECT_EQ(&shadow.SharedMaterial(), &own);
    world.Clear();
}
