/*
 * Joins the Swedish texts, with i18next's namespaces as the keys.
 */
import messenger from './sv-SE/messenger.json';
import mobile from './sv-SE/mobile.json';

export const texts = {mobile, messenger};
