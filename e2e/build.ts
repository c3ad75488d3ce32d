import {buildForBrowser} from '../scripts/build';

/** The tests use the same build as `npm start`. */
export default () => buildForBrowser();
