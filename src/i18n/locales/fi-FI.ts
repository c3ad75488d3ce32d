/*
 * Joins the Finnish texts under the names of their namespaces.
 */
import messenger from './fi-FI/messenger.json';
import mobile from './fi-FI/mobile.json';

export const texts = {mobile, messenger};
