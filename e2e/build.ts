import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

import {buildForBrowser} from '../scripts/build';

/** The journeys that will be walked: those that the command names, by a part of their path, maybe with a line, or all. */
function getJourneys() {
  const journeys = readdirSync(__dirname).filter(file => file.endsWith('.spec.ts'));
  const words = process.argv.slice(3).map(argument => argument.replace(/^.*\/|:\d+$/g, ''));
  const named = journeys.filter(file => words.some(word => word && file.includes(word)));
  return named.length > 0 ? named : journeys;
}

/** The journeys walk through the app as it is built for people, the gallery through a development build. */
export default async function build() {
  const wantsGallery = getJourneys().some(file =>
    readFileSync(join(__dirname, file), 'utf8').includes('isDevelopment'),
  );
  await Promise.all([buildForBrowser(), wantsGallery && buildForBrowser({isDevelopment: true})]);
}
