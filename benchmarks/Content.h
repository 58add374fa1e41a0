#pragma once

/// Opens the content beside this program, and a temporary folder for what the game writes. Has to come before a window, which needs the
/// palettes.
void OpenContent();

/// Sets the player's graphics quality, from 0 to 3. The game's scenes replace RenderSettings::quality by this setting.
void SetQuality(int step);
