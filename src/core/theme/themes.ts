/*
 * Gathers the base theme, the typography and the theming helpers in one object, where the palette
 * goes by the name `colors`.
 */
import { BaseTheme } from './BaseTheme';
import { brandMappingConstant } from './brandMappingConstant';
import { palette } from './palette';
import { themeComponent } from './themeComponent';
import { themeFactory } from './themeFactory';
import { typography } from './typography';

export const themes = { BaseTheme, colors: palette, themeComponent, themeFactory, typography, brandMappingConstant };
