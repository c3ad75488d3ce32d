/*
 * Covers the strict check that recognises a magic link and the more lenient function that reads
 * one. The first insists on the order of the parameters, the second doesn't.
 */
import {isMagicLink, readMagicLink} from './magicLink';

/**
 * Has exactly the minimum length of 36 characters, so `token.slice(1)` is one too short.
 */
const token = '0d3c1b7e-5b1f-4c6e-9d1a-6a1f0c2b4e58';

it.each([
  [`vexia://auth?region=US&access_token=${token}`, true],
  [`northpeak://auth?region=EU&access_token=${token}`, true],
  [`vexia://auth?access_token=${token}&region=EU`, false],
  [`vexia://auth?region=EU&access_token=${token.slice(1)}`, false],
  [`vexia://auth?region=XX&access_token=${token}`, false],
  [`vexia://other?region=EU&access_token=${token}`, false],
  [`https://evil.test/?next=vexia://auth?region=EU&access_token=${token}`, false],
  ['', false],
  [null, false],
])('%s is a magic link: %s', (url, expected) => {
  expect(isMagicLink(url)).toBe(expected);
});

it('reads a link or its query string, with parameters in any order and EU as the default region', () => {
  expect(readMagicLink(`?access_token=${token}&region=US`)).toEqual({accessToken: token, region: 'US'});
  // `%2B` is decoded to a plus sign, which shows that the token is read as a URL parameter and not
  // cut out of the text.
  expect(readMagicLink(`vexia://auth?access_token=${token}%2B`)).toEqual({accessToken: `${token}+`, region: 'EU'});
});

it.each([
  [undefined, 'no URL'],
  ['vexia://auth', 'No access token found'],
  ['?access_token=short&region=EU', 'No access token found'],
  [`?access_token=${token}&region=moon`, 'Unknown region'],
])('rejects %s', (url, reason) => {
  expect(() => readMagicLink(url)).toThrow(reason);
});
