import {DevSettings} from 'react-native';

/** Development builds open this menu when the device is shaken. */
export const addDevMenuItem = (title: string, onChoose: () => void) => DevSettings.addMenuItem(title, onChoose);
