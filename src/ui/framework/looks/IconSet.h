#pragma once

#include "platform/scene/FieldSource.h"

template <typename T>
class Description;

#define ICON_SET(ICON)                                                                                       \
    ICON(arrow)                                                                                              \
    ICON(bill)                                                                                               \
    ICON(categoryEconomy)                                                                                    \
    ICON(categoryAdministration)                                                                             \
    ICON(categoryDiplomacy)                                                                                  \
    ICON(categoryInfrastructure)                                                                             \
    ICON(categoryLaw)                                                                                        \
    ICON(categoryMilitary)                                                                                   \
    ICON(categoryOrder)                                                                                      \
    ICON(categoryPersonal)                                                                                   \
    ICON(categoryWelfare)                                                                                    \
    ICON(checkmark)                                                                                          \
    ICON(close)                                                                                              \
    ICON(codex)                                                                                              \
    ICON(codexCharacters)                                                                                    \
    ICON(codexHistory)                                                                                       \
    ICON(codexHome)                                                                                          \
    ICON(codexLocations)                                                                                     \
    ICON(codexOrganisations)                                                                                 \
    ICON(connections)                                                                                        \
    ICON(connectionsCabinet)                                                                                 \
    ICON(connectionsFactions)                                                                                \
    ICON(connectionsJudiciary)                                                                               \
    ICON(connectionsLegislative)                                                                             \
    ICON(construction)                                                                                       \
    ICON(decision)                                                                                           \
    ICON(indicator)                                                                                          \
    ICON(journal)                                                                                            \
    ICON(journal1)                                                                                           \
    ICON(journal2)                                                                                           \
    ICON(journal3)                                                                                           \
    ICON(journal4)                                                                                           \
    ICON(minimize)                                                                                           \
    ICON(overview)                                                                                           \
    ICON(report)                                                                                             \
    ICON(orrisk)

// The icons that panels and notifications share: Panels::Instance()->GetIconSet().journal.
struct IconSet {
    static void Describe(Description<IconSet>& description);

#define ICON_MEMBER(Name) AssetPath Name;
    ICON_SET(ICON_MEMBER)
#undef ICON_MEMBER
};
