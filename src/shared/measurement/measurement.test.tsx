/*
 * Checks length conversion, amount formatting and the rendered text of `Unit`. `withSystem` builds
 * a wrapper that supplies a measurement system through the context; leaving the wrapper out tests
 * the context's default.
 */
import {render, renderHook, screen} from '@testing-library/react-native';
import type {ReactNode} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';

import {MeasurementSystemContext} from './measurementSystem';
import {formatAmount, formatFieldAmount} from './rounding';
import {Unit} from './Unit';
import {useLengthConverter} from './useLengthConverter';

const withSystem = (measurementSystem: MeasurementSystem | null) =>
  function Profile({children}: {children: ReactNode}) {
    return <MeasurementSystemContext value={{measurementSystem}}>{children}</MeasurementSystemContext>;
  };

// Without a provider the default is metric, while a provider with null counts as imperial. 5000 m
// is 5000 × 3.28084 / 5280 = 3.10686 mi; the conversion keeps its digits and only the localized
// text is rounded to 3.1.
it.each([
  ['without a profile', undefined, 5, 'km', '5.0'],
  ['in the metric system', withSystem(MeasurementSystem.Metric), 5, 'km', '5.0'],
  ['in the imperial system', withSystem(MeasurementSystem.Imperial), 3.1068560606060607, 'mi', '3.1'],
  ['in an unknown system', withSystem(null), 3.1068560606060607, 'mi', '3.1'],
])('formats 5000 metres %s', (_name, wrapper, value, unit, text) => {
  const {result} = renderHook(() => useLengthConverter({minimumFractionDigits: 1, maximumFractionDigits: 1}), {
    wrapper,
  });
  const distance = result.current.convertToKmOrMi('m', 5000);
  expect(distance).toEqual({value, unit});
  expect(result.current.getLengthLocalized(distance.value)).toBe(text);
});

// Twelve significant digits turn 0.30000000000000004 into 0.3. A field keeps 1.23456, where the
// display form stops at two decimals.
it.each([
  [1500, '1500', '1500'],
  [0.1 + 0.2, '0.3', '0.3'],
  [1.23456, '1.23', '1.23456'],
])('formats an amount of %s as %s, and as %s in a field', (amount, text, fieldText) => {
  expect(formatAmount(amount)).toBe(text);
  expect(formatFieldAmount(amount)).toBe(fieldText);
});

it('Unit renders values and units on one line', () => {
  const parts = [
    {value: 1, unit: 'h'},
    {value: 5, unit: 'min'},
  ];
  render(
    <>
      <Unit content={parts} postfix="before" />
      <Unit content={parts} align="right" addSpaceBetweenValueAndUnit={false} />
      <Unit content={{value: 34, unit: 'Min.'}} addSpaceBetweenValueAndUnit={false} />
    </>,
  );
  // Non-breaking spaces keep a value and its unit on the same line.
  const asWritten = {normalizer: (text: string) => text};
  // `asWritten` is needed because the default normalizer trims text and collapses whitespace,
  // non-breaking spaces included, which would hide the difference tested here.
  expect(screen.getByText('1\u00a0h 5\u00a0min before', asWritten)).toBeTruthy();
  expect(screen.getByText(' 1h 5min', asWritten)).toBeTruthy();
  // This unit keeps its gap although the flag is off, unlike `h` and `min` above.
  expect(screen.getByText('34\u00a0Min. ', asWritten)).toBeTruthy();
});
