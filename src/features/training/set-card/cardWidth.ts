import {useWindowDimensions} from 'react-native';

/** The margins on both sides of a set card, added up. */
export const SCREEN_EXERCISE_CARD_PADDING = 32;

export const useCardWidth = () => useWindowDimensions().width - SCREEN_EXERCISE_CARD_PADDING;
