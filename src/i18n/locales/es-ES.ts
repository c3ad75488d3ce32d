/*
 * Joins the texts for Spain, one property per i18next namespace.
 */
import messenger from './es-ES/messenger.json';
import mobile from './es-ES/mobile.json';

export const texts = {mobile, messenger};
