/*
 * Joins the Mexican Spanish texts, one property per i18next namespace.
 */
import messenger from './es-MX/messenger.json';
import mobile from './es-MX/mobile.json';

export const texts = {mobile, messenger};
