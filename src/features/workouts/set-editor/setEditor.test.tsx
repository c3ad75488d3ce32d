/*
 * Plays a user who opens the set editor from a row, changes reps and weight, and saves or cancels.
 * The modal sits in a small host component that owns its visibility, and what it saves ends up in
 * a shared mock, which the tests compare with the expected values. Wheels are turned by scroll
 * events and text fields by change events. Timers are faked, so nothing settles or fades until a
 * helper advances the clock.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {useState} from 'react';

import {RepType, WeightType} from '@/api/schemaTypes.generated';
import {Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {SetDataModal, type SetDataModalProps} from './SetDataModal';

const onSave = jest.fn();

/** Renders a row and taps it. */
async function open(set: Partial<SetDataModalProps> = {}) {
  // Stays mounted when the modal closes, so that a test can open it again and see whether
  // discarded values come back.
  function Row() {
    const [isOpen, setIsOpen] = useState(false);
    return (
      <>
        <Text onPress={() => setIsOpen(true)}>Row</Text>
        <SetDataModal
          setNumber={2}
          reps={{type: RepType.Repetition, range: {lower: 8}}}
          weight={{type: WeightType.Mass, range: {lower: 60}}}
          {...set}
          visible={isOpen}
          onClose={() => setIsOpen(false)}
          onSave={values => {
            setIsOpen(false);
            onSave(values);
          }}
        />
      </>
    );
  }
  await renderScreen(Row, {account: null});
  pressRow();
}

const advanceMs = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
const pressRow = () => {
  fireEvent.press(screen.getByText('Row'));
  // The editor fades in.
  advanceMs(300);
};
const button = (name: string) => screen.getByRole('button', {name});
const press = (name: string) => {
  fireEvent.press(button(name));
  advanceMs(300);
};
const wheel = (name: string) => screen.getByRole('slider', {name});
const field = (name: string) => screen.queryByLabelText(name, {exact: true});
/**
 * Wheel rows are 40 high and the tests count them from 0, so 65 rows are an offset of 2600 and
 * select 65. The clock isn't advanced here: the wheel still counts as moving afterwards.
 */
const turn = (name: string, rows: number) =>
  fireEvent.scroll(screen.getByRole('slider', {name}).findByProps({snapToInterval: 40}), {
    nativeEvent: {contentOffset: {x: 0, y: rows * 40}},
  });
const numpad = () => screen.getByRole('switch');

beforeEach(() => {
  jest.useFakeTimers();
  // Clears the calls of the shared `onSave`; otherwise the exact call lists below would include
  // those of earlier tests.
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

it('saves the initial values if nothing was changed', async () => {
  await open();
  expect(screen.getByText('Set 2')).toBeOnTheScreen();
  press('Save');
  expect(onSave.mock.calls).toEqual([[{reps: 8, weight: 60}]]);
});

it('disables "Save" while a wheel is moving to another value', async () => {
  await open();
  turn('lb', 65);
  expect(button('Save')).toBeDisabled();
  // Back at the selected 60, there is nothing to wait for, so the button is enabled without
  // advancing the clock.
  turn('lb', 60);
  expect(button('Save')).toBeEnabled();
  turn('lb', 62);
  // This press comes while the wheel is still moving and saves nothing. The 300 ms that follow it
  // let the wheel settle on 62, which the second press saves.
  press('Save');
  expect(onSave).not.toHaveBeenCalled();
  press('Save');
  expect(onSave.mock.calls).toEqual([[{reps: 8, weight: 62}]]);
});

it('discards changes on cancel', async () => {
  await open();
  turn('reps', 11);
  // Gives the reps wheel time before the weight is turned, whereas "Cancel" follows the weight
  // turn at once. Neither change may survive.
  advanceMs(200);
  turn('lb', 70);
  press('Cancel');
  expect(onSave).not.toHaveBeenCalled();
  pressRow();
  press('Save');
  expect(onSave.mock.calls).toEqual([[{reps: 8, weight: 60}]]);
});

it('moves the focus from reps to weight, then closes the keyboard', async () => {
  await open();
  fireEvent.press(numpad());
  // Whole repetitions drop their decimals: 12.7 becomes 12.
  fireEvent.changeText(field('reps')!, '12.7');
  fireEvent(field('reps')!, 'submitEditing');
  // A decimal comma is accepted. 22.3 is rounded up to the next quarter, ceil(89.2) / 4 = 22.5,
  // but the field keeps the typed text while it's being edited.
  fireEvent.changeText(field('lb')!, '22,3');
  expect(field('lb')).toHaveDisplayValue('22,3');
  fireEvent(field('lb')!, 'submitEditing');
  // `fireEvent` only calls handlers, so the blur has to be fired separately.
  fireEvent(field('lb')!, 'blur');
  expect(numpad()).not.toBeChecked();
  expect(wheel('reps')).toHaveProp('aria-valuenow', 12);
  expect(wheel('lb')).toHaveProp('aria-valuenow', 22.5);
  press('Save');
  expect(onSave.mock.calls).toEqual([[{reps: 12, weight: 22.5}]]);
});

it('opens a text field when the selected value is tapped, even while another wheel moves', async () => {
  await open();
  turn('lb', 61);
  // The wheel hasn't settled on 61 yet, so 60 is still the selected value. The number typed next
  // must win over the pending turn.
  fireEvent.press(screen.getByText('60'));
  fireEvent.changeText(field('lb')!, '75');
  press('Save');
  expect(onSave.mock.calls).toEqual([[{reps: 8, weight: 75}]]);
});

const range = (lower: number, upper?: number) => ({lower, upper});
// Each row has a title, the props that differ from the defaults, and texts that must each appear
// exactly once, since `getByText` throws on several matches.
it.each<[string, Partial<SetDataModalProps>, string[]]>([
  [
    'the previous and planned values',
    {
      previous: {repsDone: 10, weight: 60},
      coachPlannedValue: {reps: {type: RepType.Repetition, range: range(8, 12)}},
    },
    ['Previous:', '10 reps × 60 lb', 'Planned:', '8-12 reps'],
  ],
  ['no weight if there was none', {previous: {repsDone: 10, weight: 0}}, ['Previous:', '10 reps']],
  [
    'a percentage of the one-rep max',
    {
      weight: {type: WeightType.Rm, range: range(75)},
      coachPlannedValue: {
        reps: {type: RepType.Repetition, range: range(8)},
        weight: {type: WeightType.Rm, range: range(75)},
      },
    },
    ['8 reps × 75% 1RM', '%', '1RM'],
  ],
  [
    'a "max" set in its unit',
    {
      reps: {type: RepType.Max, range: range(40)},
      maxRepetitionType: RepType.Second,
      previous: {repsDone: 45},
      coachPlannedValue: {reps: {type: RepType.Max}, weight: {type: WeightType.Mass, range: range(20)}},
    },
    ['45 sec', 'max × 20 lb', 'sec'],
  ],
])('shows %s', async (_, set, texts) => {
  await open(set);
  texts.forEach(text => expect(screen.getByText(text)).toBeOnTheScreen());
  // Also proves that the label is absent in the rows without a planned value.
  expect(screen.queryByText('Planned:') !== null).toBe('coachPlannedValue' in set);
});
