/*
 * Joins the Dutch texts under the names of their namespaces.
 */
import messenger from './nl-NL/messenger.json';
import mobile from './nl-NL/mobile.json';

export const texts = {mobile, messenger};
