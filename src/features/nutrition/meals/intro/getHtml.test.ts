/*
 * Guards the page against references to remote resources, such as web fonts.
 */
import {getHtml} from './getHtml';

it('loads nothing from other servers', () => {
  expect(getHtml('<p>Welcome</p>')).not.toMatch(/https?:/);
});
