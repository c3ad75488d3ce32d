import {useWindowDimensions} from 'react-native';

/** What a set card leaves free of the window's width, half of it on each side. */
export const SCREEN_EXERCISE_CARD_PADDING = 32;

export const useCardWidth = () => useWindowDimensions().width - SCREEN_EXERCISE_CARD_PADDING;
