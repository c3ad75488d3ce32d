/*
 * Tests Select as a field that opens a list and as an inline list. The cases check which presses
 * reach `onChange`, that a choice closes the list, and what the field shows for an unknown value.
 */
import {act, render, screen, userEvent} from '@testing-library/react-native';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {OverlayHost} from '../overlays/OverlayHost';
import {Select} from './Select';

const options = [
  {label: 'Gram', value: 'g'},
  {label: 'Piece', value: 'pcs'},
];

// Fake timers let a test jump past the closing of the list instead of waiting for it.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Renders the select with a fixed value and opens it. The mock doesn't feed a choice back, so the
 * field still reads 'Unit, Gram' after 'Piece' is pressed.
 */
async function open(value: string | null) {
  const onChange = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <OverlayHost>
        <Select
          label="Unit"
          placeholder="None"
          options={options}
          value={value}
          onChange={onChange}
          freeFormItem={<Select.FreeTextItem label="Other" />}
        />
      </OverlayHost>
    </SafeAreaProvider>,
  );
  // Matches only the start, since the name goes on with the current value.
  await userEvent.press(screen.getByRole('button', {name: /^Unit/}));
  return onChange;
}

// `reported` holds the arguments of each expected call: [['pcs']] is one call with 'pcs', and []
// is none.
it.each([
  {press: 'Piece', reported: [['pcs']]},
  {press: 'Gram', reported: []},
  {press: 'Other', reported: [['free-text']]},
])('closes when "$press" is pressed, and calls onChange only for a new value', async ({press, reported}) => {
  const onChange = await open('g');
  await userEvent.press(screen.getByRole('radio', {name: press}));
  expect(onChange.mock.calls).toEqual(reported);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByRole('radio', {name: press})).toBeNull();
  expect(screen.getByRole('button', {name: 'Unit, Gram'})).toBeVisible();
});

it('shows the placeholder if the value is not among the options', async () => {
  await open('free-text');
  // The list is still open and hides the field behind it from accessibility queries, hence
  // `hidden`.
  expect(screen.getByRole('button', {name: 'Unit, None', hidden: true})).toBeOnTheScreen();
});

it('lists its options directly in the inline variant', async () => {
  const onChange = jest.fn();
  render(<Select variant="inline" label="Unit" options={options} value="g" onChange={onChange} />);
  await userEvent.press(screen.getByRole('radio', {name: 'Gram'}));
  expect(onChange).not.toHaveBeenCalled();
  await userEvent.press(screen.getByRole('radio', {name: 'Piece'}));
  expect(onChange).toHaveBeenCalledWith('pcs');
});
