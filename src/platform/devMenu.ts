import {DevSettings} from 'react-native';

/** Adds an item to the menu that a development build opens on a shake; other builds have none. */
export const addDevMenuItem = (title: string, onChoose: () => void) => DevSettings.addMenuItem(title, onChoose);
