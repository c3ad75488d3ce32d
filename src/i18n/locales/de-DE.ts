/*
 * Joins the German texts under the names of their namespaces.
 */
import messenger from './de-DE/messenger.json';
import mobile from './de-DE/mobile.json';

export const texts = {mobile, messenger};
