/*
 * Joins the texts for France, one property per i18next namespace.
 */
import messenger from './fr-FR/messenger.json';
import mobile from './fr-FR/mobile.json';

export const texts = {mobile, messenger};
