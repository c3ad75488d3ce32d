/*
 * Checks that tokens disappear from breadcrumbs wherever a URL can occur, and that other text
 * survives.
 */
import {stripQueryStrings} from './stripQueryStrings';

const token = 'e4c1';

// The last URL lies in an array, which the string replacement doesn't reach. It disappears because
// `arguments` is dropped as a whole.
it.each([
  [{category: 'fetch', data: {method: 'GET', url: `https://eu.test/access-token?token=${token}`, status_code: 502}}],
  [{category: 'console', message: `Opened vexia://auth?region=EU&access_token=${token} today`}],
  [{category: 'console', message: 'Failed', data: {arguments: [`https://files.test/a.jpg?X-Signature=${token}`]}}],
])('removes the token from %j', breadcrumb => {
  // Searching the serialized breadcrumb covers nested values too.
  expect(JSON.stringify(stripQueryStrings(breadcrumb))).not.toContain(token);
});

// The question mark after "Really" stays, because only one that follows `://` starts a query
// string.
it('keeps everything except the query string', () => {
  const breadcrumb = {
    category: 'console',
    message: 'Really? At https://eu.test/graphql?operationName=Me',
    data: {a: 1},
  };
  expect(stripQueryStrings(breadcrumb)).toEqual({...breadcrumb, message: 'Really? At https://eu.test/graphql'});
});
