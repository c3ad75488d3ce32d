export {legacyColors, resolveLegacyColor, themeColors} from './colors';
export {getHues, isDark, isLight} from './getHues';
export {LegacyButton, LegacyIconButton} from './LegacyButton';
export {LegacyIcon, MaterialCommunityIcon, MaterialCommunityIcons} from './LegacyIcon';
export {LegacyInput} from './LegacyInput';
export {LegacyText, SmallButtonText} from './LegacyText';
export {vexiaLegacyKitTheme} from './theme';
export {useCoachTheme} from './useCoachTheme';
export {useLegacyColors, VexiaLegacyKitProvider} from './VexiaLegacyKitProvider';
