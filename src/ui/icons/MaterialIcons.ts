/** The older screens name glyphs of two published sets. Here both are one table, drawn like the app's other icons. */
export {MaterialCommunityIcons as MaterialIcons} from '../legacy/LegacyIcon';
