import {buildForBrowser} from '../scripts/build';

/** The journeys walk through the app as it is built for people, the gallery through a development build. */
export default async function build() {
  await Promise.all([buildForBrowser(), buildForBrowser({isDevelopment: true})]);
}
