/*
 * Joins the Danish texts, with i18next's namespaces as the keys.
 */
import messenger from './da-DK/messenger.json';
import mobile from './da-DK/mobile.json';

export const texts = {mobile, messenger};
