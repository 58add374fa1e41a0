/*
 * Declares one panel for characters and one for pets, both built on PanelInvenBase and with the
 * same set of members. The flow of lists, focus and selection stays in the base class. What sets
 * the two apart comes from TheKind(), a table of constants and functions that is filled in
 * PanelInven.cpp.
 */
#pragma once
#include "shop/collection/PanelInvenBase.h"

namespace pimlo {

class PanelInvenPimlo : public PanelInvenBase {
    struct Description;

public:
    const Kind& TheKind() const override;
    const Collections& Table() const override;
    const RowUnit* GetCurCharacter() const override;
    int GetOwnedCount() const override;
    bool Has(int pid) const override;
    bool HasNew(int pid) const override;

protected:
    DataPtr Read(int pid) const override;
    void RemoveNew(int pid) override;
    void SetCurCharacter(int pid) override;
    EUIEvent& ChangeMyCharacterOnUI() const override;
};

class PanelInvenPet : public PanelInvenBase {
    struct Description;

public:
    const Kind& TheKind() const override;
    const Collections& Table() const override;
    const RowUnit* GetCurCharacter() const override;
    int GetOwnedCount() const override;
    bool Has(int pid) const override;
    bool HasNew(int pid) const override;

protected:
    DataPtr Read(int pid) const override;
    void RemoveNew(int pid) override;
    void SetCurCharacter(int pid) override;
    EUIEvent& ChangeMyCharacterOnUI() const override;
};

}  // namespace pimlo
