import {existsSync, readFileSync} from 'node:fs';

import {buildForBrowser} from '../scripts/build';

/** The journeys walk through the app as it is built for people, the gallery through a development build. */
export default async function build() {
  const named = process.argv.filter(argument => argument.endsWith('.spec.ts') && existsSync(argument));
  const wantsGallery = named.length === 0 || named.some(file => readFileSync(file, 'utf8').includes('isDevelopment'));
  await Promise.all([buildForBrowser(), wantsGallery && buildForBrowser({isDevelopment: true})]);
}
