/*
 * Joins the Norwegian texts from inside the folder that holds them.
 */
import messenger from './messenger.json';
import mobile from './mobile.json';

export const texts = {mobile, messenger};
