import {buildForBrowser} from '../scripts/build';

/** The journeys walk through the app as `npm start` serves it. */
export default () => buildForBrowser();
