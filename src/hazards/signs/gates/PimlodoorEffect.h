/*
 * Offers one function without parameters for each cue of a door, so that a clip needs nothing but
 * a name to trigger it. The functions pass their own field to Show() or Play(), which do the null
 * checks.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// Effects and sounds of a door. The door's animation clips call these functions by name.
class PimlodoorEffect : public engine::Component {
    struct Description;

public:
    // There is no counterpart that hides this effect; within this class only Awake() switches it
    // off.
    void Show_vfxHitImp() { Show(vfxHitImp, true); }
    void Show_vfxPimlostone() { Show(vfxPimlostone, true); }
    void Hide_vfxPimlostone() { Show(vfxPimlostone, false); }

    void Play_sfxPimlodoorFall() { Play(sfxPimlodoorFall); }
    void Play_sfxPimlodoorOpen() { Play(sfxPimlodoorOpen); }
    void Play_sfxPimlodoorClose() { Play(sfxPimlodoorClose); }
    void Play_sfxGiggle() { Play(sfxGiggle); }
    void Play_sfxAttack() { Play(sfxAttack); }
    void Play_sfxRunaway() { Play(sfxRunaway); }
    void Play_sfxPimlostone() { Play(sfxPimlostone); }
    void Stop_sfxPimlostone();
    void Play_sfxImp01() { Play(sfxImp01); }
    void Play_sfxImp02() { Play(sfxImp02); }
    void Play_sfxKnock() { Play(sfxKnock); }

protected:
    void Awake() override;

private:
    using Sound = engine::Ref<engine::AudioSource>;
    using Effect = engine::Ref<engine::SceneObject>;
    // Static, since the helpers work only on the reference they get and touch no other state of
    // the component.
    static void Show(const Effect& effect, bool on);
    static void Play(const Sound& sound);

    Effect vfxHitImp, vfxPimlostone;
    Sound sfxPimlodoorFall, sfxPimlodoorOpen, sfxPimlodoorClose, sfxGiggle, sfxAttack, sfxRunaway, sfxPimlostone, sfxImp01, sfxImp02,
        sfxKnock;
};

}  // namespace pimlo
