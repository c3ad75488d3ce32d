import {Dimensions} from 'react-native';

const window = Dimensions.get('window');
const screen = Dimensions.get('screen');

/** Sizes at startup, in layout units. Use `useWindowDimensions` if the layout must react to changes. */
export const WINDOW_WIDTH = window.width;
export const WINDOW_HEIGHT = window.height;
export const DEVICE_WIDTH = screen.width;
