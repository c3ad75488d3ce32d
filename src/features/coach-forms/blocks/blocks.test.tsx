/*
 * Tests the form blocks through the two components that choose a block by its type, so the mapping
 * is covered as well. A helper renders one block with answers and pictures held in real state, and
 * returns a function for reading the answers. Tests act through labels and roles as a user would,
 * then compare what is shown with what is stored. Small builders make the questions, with ids that
 * are easy to recognise in the expected answers.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {FormBlockType, type FormQuestionType, MeasurementSystem, type MetricType} from '@/api/schemaTypes.generated';
import {mediaPicker} from '@/platform/mediaPicker';
import {MeasurementSystemContext} from '@/shared/measurement';
import type {PickedMedia} from '@/shared/media';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {isSupportedBlock} from '../engine/blockComponentMaps';
import {CoachFormBlock, CoachFormBlock_Redesign} from '../engine/CoachFormBlock';
import {CoachFormContext, type RunningCoachForm} from '../model/CoachFormContext';
import type {FormAnswers, FormBlock, FormQuestion} from '../model/form.types';

// Jest moves this above the imports, so the blocks get the fake picker too.
jest.mock('@/platform/mediaPicker', () => ({mediaPicker: {openLibrary: jest.fn()}}));

const question = (id: string, type: FormQuestionType, rest: Partial<FormQuestion> = {}): FormQuestion => ({
  id,
  type,
  isActive: true,
  ...rest,
});
/**
 * The metric type is also the id, which is why answers appear under names such as `weight`.
 */
const measure = (metricType: MetricType, label?: string) => question(metricType, 'number', {metricType, label});
/**
 * Id, label and description differ on purpose: "Work" has the id "option Work" and the description
 * "so Work", so a test notices if one is used in place of another.
 */
const choice = (id: string, type: 'select' | 'multiSelect', options: string[], metricType?: MetricType) => {
  const value = options.map(label => ({id: `option ${label}`, label, description: `so ${label}`}));
  return question(id, type, {metricType, data: [{type: 'options', value}]});
};

interface Options {
  answers?: FormAnswers;
  /**
   * Selects the older components; the redesigned ones are the default.
   */
  isOnboarding?: boolean;
  isImperial?: boolean;
  isRequired?: boolean;
  /** Set for a submitted form. */
  responseId?: string;
  /**
   * Overrides the country of the demo clients.
   */
  country?: string;
}

/** Renders a block. Returns a function that reads the current answers. */
async function renderBlock(type: FormBlockType, questions: FormQuestion[], options: Options = {}) {
  const {answers = {}, isOnboarding, isImperial, isRequired, responseId, country} = options;
  const block: FormBlock = {id: 'block', type, title: 'Question', required: isRequired, questions};
  // Holds just the parts of the context that these tests need. The cast hides the rest, so a block
  // that starts to read another part needs it added here.
  const form = {profile: {firstName: 'Maja'}, autosave: {key: 'form'}} as RunningCoachForm;
  const measurementSystem = isImperial ? MeasurementSystem.Imperial : MeasurementSystem.Metric;
  // Copied from the state on each render, because the state can't be read from outside the
  // component.
  let current = answers;
  function Screen() {
    const [formData, setFormData] = useState(answers);
    current = formData;
    const [pictures, setPictures] = useState<Record<string, PickedMedia>>({});
    const progressPicturesData: RunningCoachForm['progressPicturesData'] = {
      data: pictures,
      // Builds on the previous state, so pictures of other questions are kept.
      setProgressPicture: (id, picture) => setPictures(all => ({...all, [id]: picture})),
    };
    const Block = isOnboarding ? CoachFormBlock : CoachFormBlock_Redesign;
    return (
      <MeasurementSystemContext value={{measurementSystem}}>
        <CoachFormContext value={{...form, responseId, progressPicturesData}}>
          <Block
            block={block}
            formData={formData}
            onFormDataChanged={setFormData}
            onQuestionFormDataChanged={(id, answer) => setFormData(all => ({...all, [id]: answer}))}
          />
        </CoachFormContext>
      </MeasurementSystemContext>
    );
  }
  const backend = createDemoBackend();
  // Has to happen before rendering, so that the screen already loads the changed profile.
  if (country) for (const {profile} of backend.store('EU').clients) profile.country = country;
  await renderScreen(Screen, {backend});
  // A function and not the value, since the answers change with each later action.
  return () => current;
}

const field = (name: string) => screen.getByLabelText(name);
/**
 * Clears first, because typing adds to the text that is there. Blocks therefore see an empty
 * answer in between.
 */
const fill = async (name: string, text: string) => {
  await userEvent.clear(field(name));
  await userEvent.type(field(name), text);
};

test('every block type but one has a component', () => {
  // Lists the types without a component, so a newly added type fails here until it gets one or is
  // added to the list.
  expect(Object.values(FormBlockType).filter(type => !isSupportedBlock({type}))).toEqual(['singleMeasurementBlock']);
});

describe('body measurements', () => {
  // The metric case types a decimal comma and expects a point in the stored value. In the imperial
  // case the space is dropped, and 160 lb are 72.57 kg. The limit is the same weight in both, as
  // 600 kg are 1,322.77 lb.
  test.each([
    ['metric', '72,5', '72,5', '72.5', '600 kg'],
    ['imperial', '16 0', '160', '72.57', '1,322.77 lb'],
  ])('keeps a %s weight as typed, and stores it in kilograms', async (system, typed, shown, stored, limit) => {
    const answers = await renderBlock('bodyMeasurement', [measure('weight')], {isImperial: system === 'imperial'});
    await fill('Weight', typed);
    expect(field('Weight')).toHaveDisplayValue(shown);
    expect(answers()).toEqual({weight: [stored]});
    // Above the limit in either unit.
    await fill('Weight', '9999');
    expect(screen.getByText(`Can't be larger than ${limit}`)).toBeOnTheScreen();
  });

  test('shows "too small" only after a pause in typing', async () => {
    await renderBlock('physiology', [measure('height')], {isOnboarding: true});
    await fill('Height', '1');
    // Checked without waiting, while the pause is still running. The next line waits for the
    // message to appear.
    expect(screen.queryByText("Can't be less than 50 cm")).toBeNull();
    expect(await screen.findByText("Can't be less than 50 cm")).toBeOnTheScreen();
    // Makes it 17, which is still too small. The message goes away because typing has resumed, not
    // because the value is right.
    await userEvent.type(field('Height'), '7');
    expect(screen.queryByText("Can't be less than 50 cm")).toBeNull();
  });

  test('restores a height in feet and inches as entered, and can be cleared', async () => {
    // 180.34 cm are 71 inches, or 5 feet 11.
    const answers = await renderBlock('physiology', [measure('height')], {
      isOnboarding: true,
      isImperial: true,
      answers: {height: ['180.34']},
    });
    expect(field('Height')).toHaveDisplayValue('5');
    expect(field('Height, in')).toHaveDisplayValue('11');
    // 14 is reduced to 12 inches. With the 5 feet that makes 72 inches, or 182.88 cm.
    await fill('Height, in', '14');
    expect(field('Height, in')).toHaveDisplayValue('12');
    expect(answers()).toEqual({height: ['182.88']});
    // Empty inches count as zero, which leaves 5 feet, or 152.4 cm.
    await userEvent.clear(field('Height, in'));
    expect(answers()).toEqual({height: ['152.4']});
    // Without feet there is no height, so the answer becomes empty.
    await userEvent.clear(field('Height'));
    expect(answers()).toEqual({height: ['']});
  });

  test("doesn't mark a missing answer as invalid before the client has entered something", async () => {
    await renderBlock('bodyMeasurement', [measure('weight')], {isRequired: true});
    // Looks the field up on each call, because its props change between the checks.
    const isInvalid = () => field('Weight').props['aria-invalid'] as boolean | undefined;
    expect(screen.getByText('Required field')).toBeOnTheScreen();
    expect(isInvalid()).toBeFalsy();
    // Entering and removing a value leaves the answer as empty as before, but now the field counts
    // as touched by the client.
    await fill('Weight', '7');
    await userEvent.clear(field('Weight'));
    expect(screen.getByText('Required field')).toBeOnTheScreen();
    expect(isInvalid()).toBe(true);
  });

  test.each([false, true])('shows circumferences in order and with labels (onboarding: %s)', async isOnboarding => {
    // Given in a different order from the expected one. The height has no translated circumference
    // label, so its own has to appear.
    const questions = [measure('waistCircumference'), measure('thighCircumference'), measure('height', 'How tall?')];
    await renderBlock('healthAssessmentHeightWaistRatio', questions, {isOnboarding});
    // Reads the matches in the order they appear on screen. The children are joined because a text
    // can consist of several pieces.
    const names = screen.getAllByText(/^(Waist|Thigh|How tall\?)$/).map(({children}) => children.join(''));
    expect(names).toEqual(['How tall?', 'Thigh', 'Waist']);
  });
});

describe('ratings', () => {
  test('clears onboarding stars when the selected one is pressed again', async () => {
    const answers = await renderBlock('rating', [question('stars', 'stars')], {isOnboarding: true});
    await userEvent.press(screen.getByRole('radio', {name: '3'}));
    expect(answers()).toEqual({stars: ['3']});
    // The second press on the same star clears the rating, which leaves an empty text instead of
    // removing the entry.
    await userEvent.press(screen.getByRole('radio', {name: '3'}));
    expect(answers()).toEqual({stars: ['']});
  });

  // The option is named by its label in onboarding and by its number in the check-in, but the
  // label is visible in both.
  test.each([
    ['onboarding', 'Hard'],
    ['check-in', '4'],
  ])('shows the label of a stored intensity (%s)', async (form, name) => {
    await renderBlock('rating', [question('effort', 'intensity')], {
      isOnboarding: form === 'onboarding',
      answers: {effort: ['4']},
    });
    expect(screen.getByRole('radio', {name})).toBeChecked();
    expect(screen.getByText('Hard')).toBeOnTheScreen();
  });

  test('stores the option of a selected score, and ignores scores without an option', async () => {
    const answers = await renderBlock('sleepQuality', [choice('sleep', 'select', ['1', '2', '3'])]);
    await userEvent.press(screen.getByRole('button', {name: '2'}));
    // The slider offers 7, but the question has no such option, so the earlier answer must stay.
    await userEvent.press(screen.getByRole('button', {name: '7'}));
    expect(answers()).toEqual({sleep: ['option 2']});
    // The description "so 2" with its first letter capitalised.
    expect(screen.getByText('So 2')).toBeOnTheScreen();
  });
});

describe('choices', () => {
  test.each([
    ['select', false],
    ['select', true],
    ['multiSelect', true],
  ] as const)(
    'clears the accompanying text when the last option is deselected (%s, onboarding: %s)',
    async (type, isOnboarding) => {
      const questions = [choice('choice', type, ['Work', 'Other']), question('text', 'multiLineText')];
      // `another` belongs to no question of this block and has to survive each change.
      const before = {choice: ['option Other'], text: ['A wedding'], another: ['1']};
      const answers = await renderBlock('select', questions, {isOnboarding, answers: before});
      const role = type === 'select' ? 'radio' : 'checkbox';
      // For radio buttons this already replaces "Other". For checkboxes it adds "Work", so a
      // second press is needed below.
      await userEvent.press(screen.getByRole(role, {name: 'Work'}));
      if (type === 'multiSelect') {
        // "Other" is still selected here, so the text has to be kept.
        expect(answers()).toEqual({...before, choice: ['option Other', 'option Work']});
        await userEvent.press(screen.getByRole(role, {name: 'Other'}));
      }
      // The cleared text is an empty array, not an array with an empty text.
      expect(answers()).toEqual({choice: ['option Work'], text: [], another: ['1']});
      expect(screen.queryByDisplayValue('A wedding')).toBeNull();
    },
  );

  test('accepts a text over the limit, but shows the count', async () => {
    // "Sleep more" has 10 characters, twice the limit, and is expected to be stored uncut.
    const text = question('text', 'multiLineText', {placeholder: 'Habits', data: [{type: 'maxLength', value: '5'}]});
    const answers = await renderBlock('goodHabits', [text], {isOnboarding: true});
    await fill('Habits', 'Sleep more');
    expect(answers()).toEqual({text: ['Sleep more']});
    expect(screen.getByText('10/5')).toBeOnTheScreen();
  });

  test('counts emoji like the server', async () => {
    const text = question('text', 'multiLineText', {data: [{type: 'maxLength', value: '5'}]});
    await renderBlock('multiLineText', [text]);
    // Each of these emoji has a length of 2 in JavaScript, so three of them count as 6 and exceed
    // the limit of 5.
    await userEvent.paste(screen.getByPlaceholderText('Add your answer...'), '🙂🙂🙂');
    expect(screen.getByText("Can't be larger than 5")).toBeOnTheScreen();
    expect(screen.getByText('6 / 5')).toBeOnTheScreen();
  });
});

test('opens the description of an option without selecting it', async () => {
  const answers = await renderBlock('allergies', [choice('allergies', 'multiSelect', ['Nuts'], 'allergies')], {
    isOnboarding: true,
  });
  // Matched by pattern, as the button's name may say more than the option's label.
  await userEvent.press(screen.getByRole('button', {name: /Nuts/}));
  expect(screen.getByText('so Nuts')).toBeOnTheScreen();
  await userEvent.press(screen.getByRole('button', {name: 'Close'}));
  expect(screen.queryByText('so Nuts')).toBeNull();
  // Opening and closing the description must not leave even an empty answer behind.
  expect(answers()).toEqual({});
});

test('starts the week on Sunday in the US, even after a selection', async () => {
  // Sunday comes last in the data, so the expected order can't come from the question itself.
  const days = choice('days', 'multiSelect', ['Monday', 'Saturday', 'Sunday'], 'trainingSchedule');
  await renderBlock('trainingSchedule', [days], {isOnboarding: true, country: 'US'});
  // Reads the label from whichever of the two props the checkbox carries.
  const shown = () =>
    screen.getAllByRole('checkbox').map(day => String(day.props.accessibilityLabel ?? day.props['aria-label']));
  expect(shown()).toEqual(['Sunday', 'Monday', 'Saturday']);
  // Selecting a day renders the list again, which must not move the days.
  await userEvent.press(screen.getByRole('checkbox', {name: 'Monday'}));
  expect(shown()).toEqual(['Sunday', 'Monday', 'Saturday']);
});

test('shows a stored photo until a new one is picked', async () => {
  const questions = [question('front', 'media', {label: 'Front', metricType: 'frontSnapshot'})];
  // The response id makes this a submitted form, where the answer is used as the image address.
  const answers = await renderBlock('progressPictures', questions, {
    responseId: 'response',
    answers: {front: ['https://stored/front']},
  });
  // Images have no text to search for, so this collects the addresses from the rendered tree.
  const shown = () => JSON.stringify(screen.toJSON()).match(/"uri":"([^"]*)"/g);
  expect(shown()).toContain('"uri":"https://stored/front"');
  // Resolves as if the user had chosen this file. The menu is real, so the test still has to open
  // it and press the gallery entry.
  jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: 'file:///new.jpg', type: 'image', fileName: 'new.jpg'});
  await userEvent.press(screen.getByRole('button', {name: 'upload progress picture: Front'}));
  await userEvent.press(await screen.findByText('Open gallery'));
  // Picking is asynchronous, so the preview appears some time after the press.
  await waitFor(() => expect(shown()).toContain('"uri":"file:///new.jpg"'));
  // The answer is the file name, while the preview uses the local address.
  expect(answers()).toEqual({front: ['new.jpg']});
  expect(shown()).not.toContain('"uri":"https://stored/front"');
});
