/*
 * Checks how getShopLink joins its parameters to links without a query, with one, with a trailing
 * question mark and with a fragment, and how it encodes the title.
 */
import {getShopLink} from './getShopLink';

const query = 'utm_source=vexia&utm_medium=referral&utm_campaign=';

it.each([
  ['https://shop.test', 'Box', `https://shop.test?${query}Box`],
  ['https://shop.test/a?b=1', '15 % off & more', `https://shop.test/a?b=1&${query}15%20%25%20off%20%26%20more`],
  ['https://shop.test/a?', 'Box', `https://shop.test/a?${query}Box`],
  ['https://shop.test/a#sale?b', 'Box', `https://shop.test/a?${query}Box#sale?b`],
])('adds the referral parameters to %s', (link, title, expected) => {
  expect(getShopLink(link, title)).toBe(expected);
});
