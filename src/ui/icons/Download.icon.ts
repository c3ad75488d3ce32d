/*
 * Draws an arrow pointing down into an open tray.
 */
import {createIcon, outlined} from './createIcon';

export const DownloadIcon = createIcon(24, outlined('M4 17v2a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-2m-13-6l5 5l5-5m-5-7v12'));
