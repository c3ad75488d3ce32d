/*
 * Joins the Norwegian texts from the folder of the same name.
 */
import messenger from './nb-NO/messenger.json';
import mobile from './nb-NO/mobile.json';

export const texts = {mobile, messenger};
