import {Dimensions} from 'react-native';

const window = Dimensions.get('window');
const screen = Dimensions.get('screen');

/** Sizes at the start of the app, in layout units. A layout that must follow the window uses `useWindowDimensions`. */
export const WINDOW_WIDTH = window.width;
export const WINDOW_HEIGHT = window.height;
export const DEVICE_WIDTH = screen.width;
