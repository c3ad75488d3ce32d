/*
 * Checks that the development menu looks its handlers up when an item is chosen. Importing
 * `devMenuHandlers` registers the items with the mock, and the handlers are replaced after that.
 */
import {addDevMenuItem} from '@/platform/devMenu';

import {devMenuHandlers} from './devMenuHandlers';

jest.mock('@/platform/devMenu', () => ({addDevMenuItem: jest.fn()}));

it('menu items call the handlers that were set last', () => {
  const handlers = {toggleComponentCatalogue: jest.fn(), toggleCoachClient: jest.fn(), resetGraphQLCache: jest.fn()};
  Object.assign(devMenuHandlers, handlers);
  const items = jest.mocked(addDevMenuItem).mock.calls;
  const ran = items.map(([, choose]) => {
    choose();
    return Object.values(handlers).map(handler => handler.mock.calls.length);
  });
  expect(items[1]?.[0]).toBe('Toggle coach/client');
  // The counts add up from row to row: each item raises its own handler's count and leaves the
  // others unchanged.
  expect(ran).toEqual([
    [1, 0, 0],
    [1, 1, 0],
    [1, 1, 1],
  ]);
});
