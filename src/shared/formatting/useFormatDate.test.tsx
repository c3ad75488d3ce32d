/*
 * Renders `useFormatDate` with a user context and a mocked query for the account's locale, then
 * compares the formatted text. One test follows the change of clock when the query answers; the
 * table covers the presets and how options change them, for a signed-out user.
 */
import {MockedProvider} from '@apollo/client/testing/react';
import {renderHook, waitFor} from '@testing-library/react-native';

import {UseFormatDate_LocaleDocument} from '@/api/operations/shared/FormatDate.generated';
import {UserContext} from '@/core/login/UserContext';

import {type FormatDateOptions, useFormatDate} from './useFormatDate';

const afternoon = new Date(2027, 2, 5, 15, 7);

function renderFormatDate(accountLocale: string | null, options?: FormatDateOptions & {locale?: string}) {
  // Without an account locale the user is signed out, so the hook skips the query and stays on the
  // 24-hour clock.
  const client = accountLocale ? {token: 'token', graphQLClient: {} as never} : ('UnAuthenticated' as const);
  const data = {me: {__typename: 'Account', id: '1', locale: accountLocale}};
  const mock = {request: {query: UseFormatDate_LocaleDocument}, result: {data} as never};
  return renderHook(() => useFormatDate(options), {
    wrapper: ({children}) => (
      <UserContext value={{client, role: null, setUser: jest.fn()}}>
        <MockedProvider mocks={[mock]}>{children}</MockedProvider>
      </UserContext>
    ),
  });
}

// The current year decides whether a year is shown, so the clock is fixed in 2027.
beforeEach(() => jest.useFakeTimers({now: new Date(2027, 5, 1)}));
afterEach(() => jest.useRealTimers());

describe('useFormatDate', () => {
  it('uses a 12-hour clock once the account’s locale is loaded and is en-US', async () => {
    const {result} = renderFormatDate('en-US', {locale: 'de-DE', format: 'time'});
    // The query hasn't answered yet, so the clock still has 24 hours.
    expect(result.current.formatDate(afternoon)).toBe('15:07');
    await waitFor(() => expect(result.current.formatDate(afternoon)).toMatch(/^3:07\sPM$/));
    // An `hour12` given in the call beats the clock chosen by the account.
    expect(result.current.formatDate(afternoon, {hour12: false})).toBe('15:07');
  });

  // A field set to undefined removes what the preset would show: `year: undefined` hides 2026, and
  // `day: undefined` leaves just "March". The dates on either side of 2027 show that both earlier
  // and later years are written out.
  it.each<[FormatDateOptions | undefined, Date, string]>([
    [undefined, afternoon, '3/5, 15:07'],
    [{format: 'date'}, afternoon, 'Mar 5'],
    [{format: 'date'}, new Date(2026, 11, 31), 'Dec 31, 2026'],
    [{format: 'date'}, new Date(2028, 0, 1), 'Jan 1, 2028'],
    [{format: 'date', year: 'numeric'}, afternoon, 'Mar 5, 2027'],
    [{format: 'date', year: undefined}, new Date(2026, 11, 31), 'Dec 31'],
    [{format: 'date', day: undefined, month: 'long'}, afternoon, 'March'],
    [{format: 'none', weekday: 'narrow'}, afternoon, 'F'],
    [{format: 'weekday'}, afternoon, 'Friday'],
  ])('formats a date with the options %j', (options, date, text) => {
    const {result} = renderFormatDate(null);
    expect(result.current.formatDate(date, options).replace(/\s/g, ' ')).toBe(text);
  });
});
