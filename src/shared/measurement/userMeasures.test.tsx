import {act, render, renderHook, screen} from '@testing-library/react-native';
import type {ReactNode} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';

import {MeasurementType} from './bodyMeasures';
import {convertWeight, useConverter} from './converter';
import {MeasurementSystemContext} from './measurementSystem';
import {useMeasurementConverter} from './useMeasurementConverter';
import {useWeightConverter} from './useWeightConverter';
import {WeightDifference} from './WeightDifference';

const {Metric, Imperial} = MeasurementSystem;

const under = (measurementSystem: MeasurementSystem | null) =>
  function Profile({children}: {children: ReactNode}) {
    return <MeasurementSystemContext value={{measurementSystem}}>{children}</MeasurementSystemContext>;
  };

describe('the field of a measure', () => {
  const open = (stored: string, system: MeasurementSystem) =>
    renderHook(() => useMeasurementConverter(stored, system, MeasurementType.BodyWeight)).result;

  it.each([
    [Metric, '72,5', '72.5', '72.5'],
    [Metric, ' 80 ', '80', '80'],
    [Imperial, '160', '72.57', '159.99'],
    [Imperial, '160,5lb', '72.8', '160.5'],
    [Imperial, '', '', ''],
    [Imperial, '.', 'NaN', ''],
  ])('%s: keeps "%s" as typed, stores "%s" and opens with "%s" the next time', (system, typed, stored, reopened) => {
    const field = open('', system);
    act(() => field.current.setValue(typed));
    expect(field.current.value).toBe(typed);
    expect(field.current.ensureMetricSystem(typed)).toBe(stored);
    expect(open(stored, system).current.value).toBe(reopened);
  });
});

it('useWeightConverter converts both ways, and nothing for who counts in kilograms', () => {
  const {result: metric} = renderHook(useWeightConverter, {wrapper: under(Metric)});
  expect(metric.current.convertWeight({value: 72.46})).toEqual({value: 72.5, unit: 'kg'});
  expect(metric.current.convertWeight({value: 72.46, round: false}).value).toBe(72.46);

  const {result: imperial} = renderHook(useWeightConverter, {wrapper: under(Imperial)});
  expect(imperial.current.convertWeight({value: 80, sourceUnit: 'kg'})).toEqual({value: 176.4, unit: 'lbs'});
  const back = imperial.current.convertWeight({value: 176.4, targetUnit: 'kg', round: false});
  expect(back).toEqual({value: expect.closeTo(80.0136, 4), unit: 'kg'});
});

it.each([
  [Metric, {value: 0.2, unit: 'kg'}, {value: 180, unit: 'cm'}],
  [Imperial, {value: 0.3, unit: 'lbs'}, {value: 70.9, unit: 'in'}],
  [null, {value: 0.3, unit: 'lbs'}, {value: 70.9, unit: 'in'}],
])('useConverter shows stored measures to a user of the %s system', (system, weight, length) => {
  const {result} = renderHook(useConverter, {wrapper: under(system)});
  expect(result.current.convertWeight(0.15)).toEqual(weight);
  expect(result.current.convertLength(180)).toEqual(length);
});

it('refuses a system that it does not know', () => {
  expect(() => convertWeight({valueInMetric: 80, measurementSystem: 'troy' as MeasurementSystem})).toThrow(
    'Unhandled measurement system was encountered while converting weight: troy',
  );
});

describe('WeightDifference', () => {
  const show = (system: MeasurementSystem, start: number | undefined, current: number, isLogScreen?: boolean) =>
    render(<WeightDifference weights={{start, current}} isLogScreen={isLogScreen} />, {wrapper: under(system)});

  it.each([
    [Metric, 84.5, 80, true, 'Total weight lost: 4.5 kg'],
    [Metric, 80, 80.02, true, 'Total weight gained: 0.0 kg'],
    [Metric, 84.5, 80, false, 'You have lost: 4.5 kg'],
    // 176.4 and 178.4 lbs; the difference alone would convert to 2.1.
    [Imperial, 80, 80.93, false, 'You have gained: 2.0 lbs'],
  ])('%s, from %s to %s: %s', (system, start, current, isLogScreen, line) => {
    show(system, start, current, isLogScreen);
    expect(screen.getByText(line)).toBeTruthy();
  });

  it('says nothing where both weights read the same', () => {
    expect(show(Imperial, 80, 80.02, true).toJSON()).toBeNull();
    expect(show(Metric, 80, 80).toJSON()).toBeNull();
  });
});
