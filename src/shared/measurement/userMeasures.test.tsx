/*
 * Checks how weights and lengths reach the user: text fields that store metric values, converters
 * and the weight difference line. `withSystem` supplies the measurement system through the
 * context, while `useMeasurementConverter` takes it as an argument and needs no wrapper.
 */
import {act, render, renderHook, screen} from '@testing-library/react-native';
import type {ReactNode} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';

import {MeasurementType} from './bodyMeasures';
import {MeasurementSystemContext} from './measurementSystem';
import {convertWeight, useConverter} from './useConverter';
import {useMeasurementConverter} from './useMeasurementConverter';
import {useWeightConverter} from './useWeightConverter';
import {WeightDifference} from './WeightDifference';

const {Metric, Imperial} = MeasurementSystem;

const withSystem = (measurementSystem: MeasurementSystem | null) =>
  function Profile({children}: {children: ReactNode}) {
    return <MeasurementSystemContext value={{measurementSystem}}>{children}</MeasurementSystemContext>;
  };

describe('useMeasurementConverter', () => {
  // Each call mounts a fresh hook, as the field's text is computed from the stored value only at
  // mount.
  const open = (stored: string, system: MeasurementSystem) =>
    renderHook(() => useMeasurementConverter(stored, system, MeasurementType.BodyWeight)).result;

  // Stored values are rounded, so 160 lb is kept as 72.57 kg and returns as 159.99. The imperial
  // field accepts text after the number, as in `160,5lb`. A lone point is stored as `NaN` and
  // shown as empty.
  it.each([
    [Metric, '72,5', '72.5', '72.5'],
    [Metric, ' 80 ', '80', '80'],
    [Imperial, '160', '72.57', '159.99'],
    [Imperial, '160,5lb', '72.8', '160.5'],
    [Imperial, '', '', ''],
    [Imperial, '.', 'NaN', ''],
  ])('%s: keeps "%s" as typed, stores "%s" and shows "%s" when reopened', (system, typed, stored, reopened) => {
    const field = open('', system);
    act(() => field.current.setValue(typed));
    expect(field.current.value).toBe(typed);
    expect(field.current.ensureMetricSystem(typed)).toBe(stored);
    expect(open(stored, system).current.value).toBe(reopened);
  });
});

it('useWeightConverter converts in both directions for imperial users only', () => {
  const {result: metric} = renderHook(useWeightConverter, {wrapper: withSystem(Metric)});
  expect(metric.current.convertWeight({value: 72.46})).toEqual({value: 72.5, unit: 'kg'});
  expect(metric.current.convertWeight({value: 72.46, round: false}).value).toBe(72.46);

  const {result: imperial} = renderHook(useWeightConverter, {wrapper: withSystem(Imperial)});
  // 80 kg is 176.37 lb. The target defaults to the user's unit, and `lb` is labelled `lbs`.
  expect(imperial.current.convertWeight({value: 80, sourceUnit: 'kg'})).toEqual({value: 176.4, unit: 'lbs'});
  // The source defaults to lb. Starting from the rounded 176.4, the way back gives 80.0136 instead
  // of 80.
  const back = imperial.current.convertWeight({value: 176.4, targetUnit: 'kg', round: false});
  expect(back).toEqual({value: expect.closeTo(80.0136, 4), unit: 'kg'});
});

it.each([
  [Metric, {value: 0.2, unit: 'kg'}, {value: 180, unit: 'cm'}],
  [Imperial, {value: 0.3, unit: 'lbs'}, {value: 70.9, unit: 'in'}],
  [null, {value: 0.3, unit: 'lbs'}, {value: 70.9, unit: 'in'}],
])('useConverter converts stored values for the %s system', (system, weight, length) => {
  const {result} = renderHook(useConverter, {wrapper: withSystem(system)});
  expect(result.current.convertWeight(0.15)).toEqual(weight);
  expect(result.current.convertLength(180)).toEqual(length);
});

it('convertWeight throws for an unknown measurement system', () => {
  // Needs the cast and a direct call, because the hook passes only the two known systems.
  expect(() => convertWeight({valueInMetric: 80, measurementSystem: 'troy' as MeasurementSystem})).toThrow(
    'Unhandled measurement system was encountered while converting weight: troy',
  );
});

describe('WeightDifference', () => {
  const show = (system: MeasurementSystem, start: number | undefined, current: number, isLogScreen?: boolean) =>
    render(<WeightDifference weights={{start, current}} isLogScreen={isLogScreen} />, {wrapper: withSystem(system)});

  // The log screen speaks of the total weight, other places address the user. Metric 80 to 80.02
  // still gives a line there, with a difference of 0.0.
  it.each([
    [Metric, 84.5, 80, true, 'Total weight lost: 4.5 kg'],
    [Metric, 80, 80.02, true, 'Total weight gained: 0.0 kg'],
    [Metric, 84.5, 80, false, 'You have lost: 4.5 kg'],
    // 176.4 and 178.4 lbs. Converting the difference would give 2.1.
    [Imperial, 80, 80.93, false, 'You have gained: 2.0 lbs'],
  ])('%s, %s to %s kg (log screen: %s): "%s"', (system, start, current, isLogScreen, line) => {
    show(system, start, current, isLogScreen);
    expect(screen.getByText(line)).toBeTruthy();
  });

  it('renders nothing if both weights look the same', () => {
    // 80 and 80.02 kg both round to 176.4 lbs, so there is no difference to show.
    expect(show(Imperial, 80, 80.02, true).toJSON()).toBeNull();
    expect(show(Metric, 80, 80).toJSON()).toBeNull();
  });
});
