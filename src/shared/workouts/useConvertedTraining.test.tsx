/*
 * Runs the two conversion hooks inside a provider that sets the client's measurement system.
 * Besides the converted numbers, the cases check object identity, since components rely on getting
 * the same result back while nothing has changed.
 */
import {renderHook} from '@testing-library/react-native';
import {type ReactNode, useState} from 'react';

import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {MeasurementSystemContext} from '@/shared/measurement';

import {useConvertedTrainingPerformance, useConvertedTrainingSession} from './useConvertedTraining';

const withSystem = (measurementSystem: MeasurementSystem) =>
  function Profile({children}: {children: ReactNode}) {
    // State keeps the context value the same object when the wrapper renders again.
    const [value] = useState({measurementSystem});
    return <MeasurementSystemContext value={value}>{children}</MeasurementSystemContext>;
  };

/**
 * 92.31 kg is 203.51 lb and rounds to 203.5. A weight of 0 or null has to come back as it was, and
 * so do reps without a type.
 */
const saved = [
  {weight: 92.31, repType: RepType.Meter, repsDone: 400, roundIndex: 0},
  {weight: 0, repType: RepType.Kilometer, repsDone: 5, roundIndex: 1},
  {weight: null, repType: null, repsDone: 8, roundIndex: 2},
];

it('converts saved sets for imperial clients, and returns them unchanged for metric ones', () => {
  const {result: metric} = renderHook(() => useConvertedTrainingPerformance(saved), {wrapper: withSystem('metric')});
  expect(metric.current).toBe(saved);
  const {result: imperial} = renderHook(() => useConvertedTrainingPerformance(saved), {
    wrapper: withSystem('imperial'),
  });
  expect(imperial.current).toEqual([
    {weight: 203.5, repType: 'meter', repsDone: 1312, roundIndex: 0},
    {weight: 0, repType: 'kilometer', repsDone: 3.11, roundIndex: 1},
    {weight: null, repType: null, repsDone: 8, roundIndex: 2},
  ]);
});

it('converts a session only once, until it changes', () => {
  // A weight without a type is treated as a mass: 20.1 kg becomes 44.31 lb, then 44.25, or just 20
  // in metric.
  const session = {workoutSessionSets: [{exercises: [{weight: {range: {lower: 20.1}}}]}]};
  const open = (system: MeasurementSystem) =>
    renderHook(() => useConvertedTrainingSession(session, {previousWeights: 'mass'}), {wrapper: withSystem(system)});
  const {result, rerender} = open('imperial');
  const first = result.current;
  // The options object is new on this render, so the result stays the same only because the hook
  // depends on the string inside it.
  rerender({});
  expect(result.current).toBe(first);
  expect(first.workoutSessionSets[0]?.exercises[0]?.weight.range.lower).toBe(44.25);
  expect(open('metric').result.current.workoutSessionSets[0]?.exercises[0]?.weight.range.lower).toBe(20);
});
