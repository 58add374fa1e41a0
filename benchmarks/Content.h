#pragma once

/// Opens the content beside this program, and a temporary folder for what the game writes. Has to come before a window, which needs the
/// palettes.
void OpenContent();
