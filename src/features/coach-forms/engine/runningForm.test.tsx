/*
 * Drives the coach form through a stack navigator against the demo backend, and checks both what
 * the client sees and which answers the backend holds. `open` writes the question blocks into a
 * demo form, renders the app and presses its way into the form; the tests then answer steps,
 * submit, leave or restart. Faults have to be added before the request they are meant to hit. What
 * arrived is read back from the responses in the backend, which outlives a restart, as do saved
 * drafts. The key-value store is shared by the tests and is therefore cleared before each one.
 */
import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor, within} from '@testing-library/react-native';
import {useReanimatedKeyboardAnimation} from 'react-native-keyboard-controller';
import type {ReactTestInstance} from 'react-test-renderer';

import type {CoachFormType} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {localFiles} from '@/platform/localFiles';
import {mediaPicker} from '@/platform/mediaPicker';
import {Button, Image} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {getDemoClient} from '@testing/getDemoClient';
import {findButton, press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import type {FormAnswers, FormBlock, FormSection} from '../model/form.types';

import {CoachFormBody, CoachFormContinueButton, CoachFormNavigation, CoachFormPage, CoachFormProvider} from '.';
import {appendHealthAssessmentFormVersion} from './submission/healthAssessmentSection';

// babel-jest moves this call above the imports, so the `mediaPicker` imported here is already the
// mock. Both functions return undefined until a test gives them a result, so a test that opens the
// gallery has to set one first.
jest.mock('@/platform/mediaPicker', () => ({mediaPicker: {openLibrary: jest.fn(), getPendingResult: jest.fn()}}));

/**
 * The id is the label in lower case: 'Often' becomes `{id: 'often', label: 'Often'}`. That is why
 * the tests press 'Often' but expect 'often' in the submitted answers.
 */
const options = ['Rarely', 'Often'].map(label => ({id: label.toLowerCase(), label}));
/**
 * The title doubles as the question id, so `block('Meals', 'select')` has the block id 'block
 * Meals' and its answer is found under `Meals`. A multiSelect question still sits in a block of
 * type 'select'; only the question type differs.
 */
const block = (title: string, type: 'select' | 'multiSelect' | 'multiLineText', required = false): FormBlock => ({
  id: `block ${title}`,
  type: type === 'multiLineText' ? type : 'select',
  title,
  required,
  questions: [
    {
      id: title,
      type,
      isActive: true,
      metricType: 'custom',
      data: type === 'multiLineText' ? [] : [{type: 'options', value: options}],
    },
  ],
});
/**
 * The answer to this block is keyed by 'front', the question id, and not by the title as in
 * `block`.
 */
const pictures: FormBlock = {
  id: 'block pictures',
  type: 'progressPictures',
  title: 'Pictures',
  questions: [{id: 'front', type: 'media', isActive: true, metricType: 'frontSnapshot', data: []}],
};

/**
 * Created once for the whole file. A navigator created during rendering would be a new component
 * type on each render, and React would remount its screens and lose their state.
 */
const Stack = createStack();

/**
 * Set whenever `Tabs` renders, so that a test can refetch the profile from outside React. It is
 * usable only after `open` has rendered the app.
 */
let refetchProfile: () => Promise<unknown>;
function Tabs() {
  const navigation = useNavigation();
  refetchProfile = useProfile().refetch;
  return <Button text="Open the form" onPress={() => navigation.navigate('FormScreen' as never)} />;
}

/** Waits until the step's animation has finished. */
async function continueToNextStep() {
  await waitMs(450);
  await press('Continue');
}

/**
 * The gallery result has to be set before the button is pressed, because the mock has none of its
 * own. The name pattern is only anchored at the start, so it also matches a button whose name goes
 * on with a question label. Picking doesn't upload yet: tests add upload faults after this call,
 * and they still take effect on submitting.
 */
async function pickPicture() {
  const uri = 'data:image/png;base64,iVBORw0KGgo=';
  jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri, type: 'image', fileName: 'IMG_1.png'});
  await userEvent.press(await screen.findByRole('button', {name: /^upload progress picture/}));
  await userEvent.press(await screen.findByText('Open gallery'));
}

interface Options {
  blocks?: FormBlock[];
  /** A health assessment inside the form. */
  healthBlocks?: FormBlock[];
  /**
   * Answers by question id. Passing them opens an existing response for editing, because the
   * provider then gets a `responseId`; without them the form starts a new response.
   */
  stored?: FormAnswers;
  /**
   * Overrides the section type, which is otherwise 'checkIn' for a check-in and 'custom' for other
   * forms. It also applies to the section made from `healthBlocks`.
   */
  lastSection?: 'custom';
  onComplete?: () => void;
  /** The page of the onboarding questionnaire. */
  isFirstGeneration?: boolean;
}

const FirstGenerationPage = () => (
  <>
    <CoachFormNavigation />
    <CoachFormBody />
    <CoachFormContinueButton />
  </>
);

/**
 * The demo data is changed before the first render, so that the app's first queries already see
 * the prepared forms. Each call has its own backend, so responses don't carry over between tests.
 */
async function open(
  type: CoachFormType,
  {blocks = [], healthBlocks, stored, lastSection, onComplete, isFirstGeneration}: Options,
) {
  const backend = createDemoBackend();
  const {forms} = backend.store('EU');
  const client = getDemoClient(backend);
  // Replaces the sections of an existing demo form with a single one and returns the same sections
  // for the provider, so that the screen and the backend agree on the questions. The version keeps
  // its id. A form of the given type has to exist in the demo store.
  const prepare = (formType: CoachFormType, content: FormBlock[]) => {
    const form = forms.find(one => one.type === formType)!;
    const sections: FormSection[] = [
      {id: formType, type: lastSection ?? (formType === 'checkIn' ? 'checkIn' : 'custom'), blocks: content},
    ];
    form.formVersion = {...form.formVersion!, sections: sections as never};
    return {formId: form.id, version: {id: form.formVersion.id, sections}};
  };
  const {formId, version} = prepare(type, blocks);
  const health = healthBlocks && prepare('healthAssessment', healthBlocks).version;
  // Both flags are true only if `healthBlocks` was passed. A test that opens a form of type
  // 'healthAssessment' passes its questions as `blocks`, so for that test they stay false.
  client.requiredOnboarding = client.healthAssessmentRequired = health !== undefined;
  const formVersion = health ? appendHealthAssessmentFormVersion(version, health) : version;
  // Responses are ordered newest first, so this is the latest one before the test submits
  // anything. The reference is kept, so `changed` still reads this response after newer ones have
  // been put in front of it.
  const [last] = client.responses;
  // `store` replaces this value, and `FormScreen` reads it when it renders. A form that is already
  // open isn't told about the change, so tests restart the app after calling `store`.
  let initialFormData = stored;
  // Updates the provider's initial data and the backend's response together. `{Meals: ['rarely'],
  // Note: ['Fine']}` becomes two answers with the ids 'Meals rarely' and 'Note Fine'; a question
  // with several values gives one answer per value. Questions are looked up in the top-level
  // `blocks` only, not in child blocks or `healthBlocks`.
  const store = (answers: FormAnswers) => {
    initialFormData = answers;
    last!.formId = formId;
    last!.answers = Object.entries(answers).flatMap(([id, values]) =>
      (values ?? []).map(value => ({
        id: `${id} ${value}`,
        value,
        coachFormQuestionId: id,
        question: blocks.flatMap(({questions}) => questions ?? []).find(question => question.id === id) as never,
      })),
    );
  };
  if (stored) store(stored);

  const FormScreen = () => (
    <CoachFormProvider
      sections={formVersion.sections!}
      formVersion={formVersion}
      relatedFormVersions={{healthAssessment: health}}
      profile={{firstName: 'Maja'}}
      formType={type}
      responseId={stored && last?.id}
      initialFormData={initialFormData}
      onComplete={onComplete}
    >
      {isFirstGeneration ? <FirstGenerationPage /> : <CoachFormPage />}
    </CoachFormProvider>
  );
  const App = () => (
    <Stack.Navigator>
      <Stack.Screen name="ClientTabNavigator" component={Tabs} />
      <Stack.Screen name="FormScreen" component={FormScreen} />
    </Stack.Navigator>
  );
  // The close button shows that the form itself has rendered, so tests can query its first step
  // right after `open` or `restart`.
  const start = async () => {
    await renderScreen(App, {backend});
    await userEvent.press(await screen.findByRole('button', {name: 'Open the form'}));
    await screen.findByRole('button', {name: 'close'});
  };
  // Counted before the form is opened, so that `received` leaves out the demo's own responses.
  // With 3 responses before and 5 afterwards, it returns the first 2. Editing a stored response
  // adds none, which is why such tests read `changed` instead.
  const before = client.responses.length;
  await start();
  return {
    backend,
    /** Restarts the app and reopens the form. */
    restart: async () => {
      // Only the rendered tree is thrown away. The backend is the same object and the key-value
      // store isn't cleared here, so the form has to recover from what it had saved.
      screen.unmount();
      await start();
    },
    /** Submitted answers, newest first. */
    received: () =>
      client.responses
        .slice(0, client.responses.length - before)
        .map(({answers}) =>
          Object.fromEntries(answers.map(({coachFormQuestionId, value}) => [coachFormQuestionId, value])),
        ),
    /** Changes the stored answers, as if they had been edited elsewhere. */
    store,
    // Reads the response that `store` filled, as strings such as 'Note: Fine'. Tests sort the
    // result, so they don't depend on the order in which the backend keeps the answers.
    changed: () => last?.answers.map(({coachFormQuestionId, value}) => `${coachFormQuestionId}: ${value}`),
  };
}

const FAILURE = 'Could not send data. Please try again later.';
/**
 * Asking for an enabled button makes the query retry until the form accepts a submission. After a
 * failed request, a plain lookup could find the button while it is still disabled, and the press
 * would have no effect.
 */
const submitButton = () => screen.findByRole('button', {name: 'Submit', disabled: false});

// A draft saved by one test would otherwise be restored when the next test opens its form.
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  keyValueStore.remove(...keyValueStore.keys());
});

test('keeps the answers if submitting fails, and submits them once', async () => {
  // The app has no component for this type.
  const unknown: FormBlock = {...block('Unknown', 'select'), type: 'singleMeasurementBlock'};
  // The unknown block comes first and also as a child of Meals, but must not become a step of its
  // own: the form opens directly on Meals, where Continue is disabled because the required
  // question has no answer yet.
  const blocks = [unknown, {...block('Meals', 'select', true), childBlocks: [unknown]}, block('Note', 'multiLineText')];
  const {received} = await open('checkIn', {blocks});
  expect(screen.getByRole('button', {name: 'Continue'})).toBeDisabled();
  await userEvent.press(screen.getByRole('radio', {name: 'Often'}));
  await press('Continue');

  const field = await screen.findByPlaceholderText('Add your answer...');
  await userEvent.type(field, 'Good week');
  await press('back');
  expect(await screen.findByRole('radio', {name: 'Often'})).toBeChecked();
  await continueToNextStep();
  expect(await screen.findByDisplayValue('Good week')).toBeVisible();

  // Rejects every request, including the one by which the form could check whether its answers
  // have arrived. The original function is put back before the next attempt, which has to succeed.
  const online = globalThis.fetch;
  globalThis.fetch = async () => Promise.reject(new TypeError('Network request failed'));
  await userEvent.press(await submitButton());
  expect(await screen.findByText(FAILURE)).toBeVisible();
  expect(screen.getByDisplayValue('Good week')).toBeVisible();

  globalThis.fetch = online;
  const submit = await submitButton();
  // Two presses with no wait between them must lead to a single response.
  fireEvent.press(submit);
  fireEvent.press(submit);
  expect(await screen.findByText('Completed')).toBeVisible();
  expect(received()).toEqual([{Meals: 'often', Note: 'Good week'}]);
  expect(screen.queryByRole('button', {name: 'close'})).toBeNull();

  await press('Close');
  expect(await screen.findByText('Open the form')).toBeVisible();
  expect(screen.queryByText('Completed')).toBeNull();
});

test("doesn't skip a question on a double tap", async () => {
  await open('checkIn', {
    blocks: [block('Meals', 'select'), block('Sports', 'multiSelect'), block('Note', 'multiLineText')],
  });
  // The button is looked up once and pressed twice in a row. If the second press counted as well,
  // the form would be on Note, the third step, and not on Sports.
  const next = screen.getByRole('button', {name: 'Continue'});
  fireEvent.press(next);
  fireEvent.press(next);
  expect(await screen.findByText('Sports')).toBeVisible();
});

test.each([
  ['checkIn', 'CheckInForm_submitForm'],
  ['healthAssessment', 'HealthAssessmentForm_submitForm'],
] as const)('submits a %s once if the response was lost', async (type, match) => {
  const {backend, received} = await open(type, {blocks: [block('Note', 'multiLineText')]});
  await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
  // A fault with status 0 loses the response after the backend has stored the answers, while a
  // fault with a message refuses the request and stores nothing. Here the form has to find out
  // that the answers arrived: it completes after one press, and the backend holds one response.
  backend.faults.add({match, status: 0, times: 1});
  await userEvent.press(await submitButton());
  expect(await screen.findByRole('button', {name: 'Close'})).toBeVisible();
  expect(received()).toHaveLength(1);
});

describe('while the answers are being sent', () => {
  const sports = block('Sports', 'multiSelect').questions![0]!;
  const note = block('Note', 'multiLineText').questions![0]!;
  // Puts a checkbox question and a text question into one step, so that both kinds of input can be
  // tried during the same request.
  const injuries: FormBlock = {
    id: 'injuries',
    type: 'injuries',
    title: 'Injuries',
    questions: [
      {...sports, metricType: 'injuries'},
      {...note, placeholder: 'Details'},
    ],
  };

  test.each([
    ['check-in', false],
    ['onboarding questionnaire', true],
  ])('they can’t be changed until the request fails (%s)', async (_, isFirstGeneration) => {
    // Meals gives the second step something to go back to. On a first step, the missing back
    // button wouldn't show that sending had hidden it.
    const blocks = [block('Meals', 'select'), injuries];
    const {backend, received} = await open('checkIn', {blocks, isFirstGeneration});
    await press('Continue');
    const field = await screen.findByPlaceholderText('Details');
    fireEvent.changeText(field, 'Fine');
    // The delay leaves time to try the changes while the request is running, and the message then
    // makes it fail. The fault applies once, so the second submission goes through.
    backend.faults.add({match: 'CheckInForm_submitForm', delay: 500, message: 'No', times: 1});
    await userEvent.press(await submitButton());
    fireEvent.changeText(field, 'Fine, but my knee hurts');
    fireEvent.press(screen.getByRole('checkbox', {name: 'Often'}));
    expect(field).toHaveDisplayValue('Fine');
    expect(screen.getByRole('checkbox', {name: 'Often'})).not.toBeChecked();
    expect(screen.queryByRole('button', {name: 'back'})).toBeNull();

    expect(await screen.findByText(FAILURE)).toBeVisible();
    await userEvent.type(field, ', but my knee hurts');
    await userEvent.press(screen.getByRole('checkbox', {name: 'Often'}));
    await userEvent.press(await submitButton());
    await screen.findByRole('button', {name: 'Close'});
    expect(received()).toEqual([{Sports: 'often', Note: 'Fine, but my knee hurts'}]);
  });

  test('a screen reader can’t move a slider either', async () => {
    // Eleven points, from 0 to 10. The first increment moves the unanswered slider to 1; the one
    // made during the request must leave it at 1 and not take it to 2. Accessibility actions don't
    // go through touch handling, so blocking touches alone wouldn't be enough.
    const points = Array.from({length: 11}, (_, point) => ({id: `point ${point}`, label: String(point)}));
    const question = {...block('Sleep', 'select').questions![0]!, data: [{type: 'options' as const, value: points}]};
    const {backend} = await open('checkIn', {
      blocks: [{id: 'sleep', type: 'sleepQuality', title: 'Sleep', questions: [question]}],
    });
    const slider = screen.getByRole('slider');
    const increment = () => fireEvent(slider, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
    increment();
    expect(slider).toHaveAccessibilityValue({now: 1});
    backend.faults.add({match: 'CheckInForm_submitForm', delay: 500, times: 1});
    await userEvent.press(await submitButton());
    increment();
    expect(slider).toHaveAccessibilityValue({now: 1});
    expect(await screen.findByText('Completed')).toBeVisible();
  });
});

test('waits for a photo that the gallery is still processing', async () => {
  await open('checkIn', {blocks: [block('Meals', 'select'), pictures]});
  await press('Continue');
  await findButton('Submit');
  // The promise's resolver is taken out so that the test decides when the gallery returns. Until
  // then neither Submit nor back may be used. Resolving with null stands for closing the gallery
  // without a picture, which has to enable both again.
  let finish: (picture: null) => void = () => undefined;
  jest.mocked(mediaPicker.openLibrary).mockReturnValue(new Promise(resolve => (finish = resolve)));
  await press(/^upload progress picture/);
  await press('Open gallery');
  for (const name of ['Submit', 'back']) expect(screen.getByRole('button', {name})).toBeDisabled();
  await act(async () => finish(null));
  for (const name of ['Submit', 'back']) expect(screen.getByRole('button', {name})).toBeEnabled();
});

test('recognises a submitted check-in with photos after a lost response', async () => {
  const {backend, received} = await open('checkIn', {blocks: [pictures]});
  await pickPicture();
  // Sends a small body through `fetch` in place of the file, so that the upload can finish without
  // a real picture on disk, and passes on the HTTP status.
  jest.spyOn(localFiles, 'upload').mockImplementation(async ({url}) => {
    const {status} = await fetch(url, {method: 'PUT', headers: {'content-type': 'image/png'}, body: 'A picture'});
    return status;
  });
  backend.faults.add({match: 'CheckInForm_submitForm', status: 0, times: 1});
  await userEvent.press(await submitButton());
  expect(await screen.findByText('Completed')).toBeVisible();
  expect(received()).toHaveLength(1);
});

test('deletes a removed answer when editing, and keeps a stored photo', async () => {
  const blocks = [block('Sports', 'multiSelect'), block('Note', 'multiLineText'), pictures];
  // The three answers cover three cases: Sports is cleared below and has to be deleted, while Note
  // and the photo aren't touched and have to stay. The photo is already a stored file, 'file-1',
  // so no new picture is picked.
  const stored = {Sports: ['often'], Note: ['Fine'], front: ['file-1']};
  const {changed} = await open('checkIn', {blocks, stored});
  await userEvent.press(screen.getByRole('checkbox', {name: 'Often'}));
  await press('Continue');
  await continueToNextStep();
  await userEvent.press(await submitButton());
  expect(await screen.findByText('Completed')).toBeVisible();
  // The default sort compares character codes, so the capital N of 'Note' comes before the small f
  // of 'front'.
  expect(changed()?.sort()).toEqual(['Note: Fine', 'front: file-1']);
});

test('offers to submit without photos if the upload fails', async () => {
  const {backend, received} = await open('checkIn', {blocks: [block('Note', 'multiLineText'), pictures]});
  await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
  await press('Continue');
  await pickPicture();
  // Without `times` the fault isn't limited to one request, so the only way to finish is to leave
  // the photos out.
  backend.faults.add({match: 'UseUpload_UploadStart', message: 'Full'});
  const report = jest.spyOn(crashReports, 'captureException');
  await userEvent.press(await submitButton());
  expect(await screen.findByText('Would you like to submit without photos?')).toBeOnTheScreen();
  expect(report).toHaveBeenCalledWith(expect.anything(), {
    tags: {
      module: 'CoachFormSubmit',
      formType: 'checkIn',
      step: 'progressPictureUpload',
      ignoreBeforeSendChecks: 'true',
    },
  });
  expect(received()).toEqual([]);
  // The form's own Submit button is still on the screen behind the dialog. The dialog's button
  // comes later in the tree, hence the last match.
  await userEvent.press(screen.getAllByRole('button', {name: 'Submit'}).at(-1)!);
  expect(await screen.findByText('Completed')).toBeVisible();
  expect(received()).toEqual([{Note: 'Good week'}]);
});

/** Fills in an onboarding form with a health assessment, up to the submit button. */
async function fillInOnboarding() {
  // The health assessment follows as a second step, and its question is required, so it has to be
  // answered before submitting. The helper stops short of that, so that callers can add their
  // faults first.
  const opened = await open('onboarding', {
    blocks: [block('Goal', 'multiLineText')],
    healthBlocks: [block('Sleep', 'select', true)],
  });
  await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Strength');
  await press('Continue');
  await userEvent.press(await screen.findByRole('radio', {name: 'Rarely'}));
  return opened;
}

test('resubmits only the part of an onboarding form that failed', async () => {
  const {backend, received} = await fillInOnboarding();
  // Only the health assessment is refused; the onboarding part is stored by the first attempt. The
  // second attempt must send just the missing part. If it sent both, `received` would hold three
  // entries instead of Sleep and Goal.
  backend.faults.add({match: 'HealthAssessmentForm_submitForm', message: 'No', times: 1});
  await userEvent.press(await submitButton());
  expect(await screen.findByText(FAILURE)).toBeVisible();
  expect(received()).toEqual([{Goal: 'Strength'}]);

  await userEvent.press(await submitButton());
  expect(await screen.findByRole('button', {name: 'Close'})).toBeVisible();
  expect(received()).toEqual([{Sleep: 'rarely'}, {Goal: 'Strength'}]);
});

test('submits the health assessment of an onboarding form once if the response was lost', async () => {
  const {backend, received} = await fillInOnboarding();
  backend.faults.add({match: 'HealthAssessmentForm_submitForm', status: 0, times: 1});
  await userEvent.press(await submitButton());
  expect(await screen.findByRole('button', {name: 'Close'})).toBeVisible();
  // One response for the onboarding part and one for the health assessment.
  expect(received()).toHaveLength(2);
});

test('submits an onboarding form once if the profile is refetched after a lost response', async () => {
  const {backend, received} = await fillInOnboarding();
  // The first fault loses the response although the onboarding part has been stored, and the
  // second breaks a later request, so the attempt ends with the failure message. The profile is
  // then refetched while the form is still open. The next attempt must not store the onboarding
  // part again: two responses are expected, one per part.
  backend.faults.add({match: 'OnboardingForm_submitForm', status: 0, times: 1});
  backend.faults.add({match: 'healthAssessmentRequired', message: 'broken', times: 1});
  await userEvent.press(await submitButton());
  expect(await screen.findByText(FAILURE)).toBeVisible();

  await act(refetchProfile);
  await userEvent.press(await submitButton());
  expect(await screen.findByRole('button', {name: 'Close'})).toBeVisible();
  expect(received()).toHaveLength(2);
});

test.each([
  ['checkIn', 'during', 'CheckInForm_submitForm', 0],
  ['checkIn', 'after', 'CheckinWidget_MeasurementHistory', 1500],
  ['healthAssessment', 'during', 'HealthAssessmentForm_submitForm', 0],
  ['healthAssessment', 'after', 'HealthAssessmentForm_submitForm', 1500],
] as const)(
  'stores a %s once if it is reopened during a slow request and resubmitted %s it (%s)',
  async (type, _, match, wait) => {
    const {backend, received} = await open(type, {blocks: [block('Note', 'multiLineText')]});
    await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
    // `wait` selects the timing. With 0 the request takes 2000 ms, so the second submission is
    // made while the first is still running. With 1500 the delay is 1000 ms and has passed by the
    // time the form is submitted again. The check-in's 'after' row delays a different request, so
    // its submission isn't slowed down.
    backend.faults.add({match, delay: wait ? 1000 : 2000, times: 1});
    await userEvent.press(await submitButton());
    act(() => navigationRef.goBack());
    // Leaving while the answers are being sent opens the exit dialog, so going back alone doesn't
    // close the form.
    await userEvent.press(await screen.findByRole('button', {name: 'Confirm'}));
    await press('Open the form');
    await screen.findByDisplayValue('Good week');
    await waitMs(wait);
    await userEvent.press(await submitButton());
    expect(await screen.findByRole('button', {name: 'Close'})).toBeVisible();
    expect(received()).toHaveLength(1);
  },
);

test('stores a check-in once if it is left and resubmitted twice, and the first request fails', async () => {
  const {backend, received} = await open('checkIn', {blocks: [block('Note', 'multiLineText')]});
  await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
  backend.faults.add({match: 'CheckInForm_submitForm', delay: 2000, message: 'No', times: 1});
  // The loop submits and leaves twice, and the submission after it is the third. Only the first
  // request is slow and refused, so the later attempts have to agree on a single response between
  // them.
  for (let attempt = 1; attempt < 3; attempt++) {
    await userEvent.press(await submitButton());
    act(() => navigationRef.goBack());
    await userEvent.press(await screen.findByRole('button', {name: 'Confirm'}));
    await press('Open the form');
    await screen.findByDisplayValue('Good week');
  }
  await userEvent.press(await submitButton());
  expect(await screen.findByRole('button', {name: 'Close'})).toBeVisible();
  expect(received()).toHaveLength(1);
});

test('closes the exit dialog when the answers arrive in the meantime', async () => {
  const {backend} = await open('checkIn', {blocks: [block('Note', 'multiLineText')], lastSection: 'custom'});
  // The delay has to be long enough for the exit dialog to open before the answers arrive. Once
  // they have, there is nothing left to abandon, so the dialog has to close without a press.
  backend.faults.add({match: 'CheckInForm_submitForm', delay: 600});
  await userEvent.press(await submitButton());
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Are you sure you want to exit?')).toBeOnTheScreen();
  expect(await screen.findByText(/Thank you for today/)).toBeVisible();
  await waitFor(() => expect(screen.queryByText('Are you sure you want to exit?')).toBeNull());
});

test('confirms before leaving, cancels the submission and keeps the draft', async () => {
  const {backend, received} = await open('checkIn', {blocks: [block('Note', 'multiLineText'), pictures]});
  await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
  await press('close');
  expect(await screen.findByText('Are you sure you want to exit?')).toBeOnTheScreen();
  await press('Cancel');
  expect(screen.getByDisplayValue('Good week')).toBeVisible();

  await press('Continue');
  await pickPicture();
  // Holds the submission at the end of the photo upload, before the answers are sent. The test
  // leaves at that point and later waits 800 ms, longer than the 500 ms delay, so a submission
  // that carried on regardless would show up in `received`.
  backend.faults.add({match: 'UseUpload_UploadEnd', delay: 500});
  await userEvent.press(await submitButton());
  act(() => navigationRef.goBack());
  await userEvent.press(await screen.findByRole('button', {name: 'Confirm'}));
  await waitFor(() => expect(screen.queryByText('Pictures')).toBeNull());
  await waitMs(800);
  expect(received()).toEqual([]);
  expect(screen.queryByText(FAILURE)).toBeNull();

  // The client only stopped waiting, so the answers are kept.
  jest.spyOn(localFiles, 'getSize').mockResolvedValue(10);
  await press('Open the form');
  // The form reopens on Pictures, the step it was submitted from, so Note is one step back.
  await userEvent.press(await screen.findByRole('button', {name: 'back'}));
  expect(await screen.findByDisplayValue('Good week')).toBeVisible();
});

it.each([
  ['an open keyboard', 1, 8],
  ['the bottom edge', 0, 32],
])('places the button above %s', async (_, progress, distance) => {
  type Keyboard = ReturnType<typeof useReanimatedKeyboardAnimation>;
  // The library reports the height of an open keyboard as a negative number. A progress of 1 means
  // fully open, where 8 of padding is expected, and 0 means closed, where it is 32.
  const keyboard = {height: {get: () => -300 * progress}, progress: {get: () => progress}} as unknown as Keyboard;
  jest.mocked(useReanimatedKeyboardAnimation).mockReturnValue(keyboard);
  await open('checkIn', {blocks: [block('Note', 'multiLineText')]});
  let view: ReactTestInstance | null = screen.getByRole('button', {name: 'Submit'});
  // Reanimated keeps the computed style in `jestAnimatedStyle` during tests, so the padding isn't
  // read from `style`. The loop climbs from the button to the nearest ancestor that has a bottom
  // padding; if there is none, `view` ends up null and the expectation fails.
  while (view && !view.props.jestAnimatedStyle?.value.paddingBottom) view = view.parent;
  expect(view?.props.jestAnimatedStyle.value.paddingBottom).toBe(distance);
});

describe('after a restart', () => {
  const note = () => screen.findByDisplayValue('Good week');

  test('resumes an unfinished form, and discards it once the client leaves', async () => {
    const {restart} = await open('checkIn', {blocks: [block('Meals', 'select'), block('Note', 'multiLineText')]});
    await userEvent.press(screen.getByRole('radio', {name: 'Often'}));
    await press('Continue');
    await userEvent.type(await screen.findByPlaceholderText('Add your answer...'), 'Good week');
    await restart();
    expect(await note()).toBeVisible();
    await press('back');
    expect(await screen.findByRole('radio', {name: 'Often'})).toBeChecked();

    // Unlike a restart, confirming the exit discards the draft, so the form opens empty at its
    // first step. Leaving during a submission is different: the answers are kept then.
    await press('close');
    await press('Confirm');
    await userEvent.press(await screen.findByRole('button', {name: 'Open the form'}));
    expect(await screen.findByRole('radio', {name: 'Often'})).not.toBeChecked();
  });

  test('asks for a photo again if the system has deleted it', async () => {
    const {restart} = await open('checkIn', {blocks: [pictures, block('Note', 'multiLineText')]});
    // A size means that the file still exists, and null that it is gone. The first restart
    // therefore resumes at Note. After the second, the form has to return to Pictures to ask for
    // the photo again, while the typed note is kept.
    const getSize = jest.spyOn(localFiles, 'getSize').mockResolvedValue(10);
    await pickPicture();
    await continueToNextStep();
    await userEvent.type(await screen.findByPlaceholderText('Add your answer...'), 'Good week');
    await restart();
    expect(await note()).toBeVisible();

    getSize.mockResolvedValue(null);
    await restart();
    expect(await screen.findByText('Pictures')).toBeVisible();
    expect(screen.getByText(/^The photo you had added is no longer on this phone/)).toBeVisible();
    await continueToNextStep();
    expect(await note()).toBeVisible();
  });

  test('adds a photo that was being picked to its question', async () => {
    const side = {...pictures.questions![0]!, id: 'side', metricType: 'sideSnapshot', label: 'Side'} as const;
    const front = {...pictures.questions![0]!, label: 'Front'};
    const {restart} = await open('checkIn', {blocks: [{...pictures, questions: [front, side]}]});
    // This promise never settles, as if the app had been closed while the gallery was open. After
    // the restart the picture comes from `getPendingResult`, which doesn't name a question. The
    // form must have remembered that Side was pressed, or the picture could end up under Front,
    // the first question.
    jest.mocked(mediaPicker.openLibrary).mockReturnValue(new Promise(() => {}));
    jest.mocked(mediaPicker.getPendingResult).mockResolvedValue({uri: 'file:///side.jpg', type: 'image'});
    jest.spyOn(localFiles, 'getSize').mockResolvedValue(10);
    await press('upload progress picture: Side');
    await press('Open gallery');
    await restart();
    const getPictures = (name: string) =>
      within(screen.getByRole('button', {name: `upload progress picture: ${name}`})).UNSAFE_queryAllByType(Image);
    await waitFor(() => expect(getPictures('Side')).toHaveLength(1));
    expect(getPictures('Front')).toHaveLength(0);
  });

  test("applies only the client's changes to a submitted check-in that was edited elsewhere", async () => {
    const blocks = [block('Meals', 'select'), block('Note', 'multiLineText')];
    const {restart, store, changed} = await open('checkIn', {blocks, stored: {Meals: ['often'], Note: ['Fine']}});
    await press('Continue');
    await userEvent.clear(await screen.findByDisplayValue('Fine'));
    await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
    // The client started from Meals 'often' and Note 'Fine' and changed only the note, while Meals
    // became 'rarely' elsewhere. Submitting has to combine both: Meals 'rarely', Note 'Good week'.
    // Sending the whole draft would set Meals back to 'often'.
    store({Meals: ['rarely'], Note: ['Fine']});
    await restart();
    await note();
    await userEvent.press(await submitButton());
    expect(await screen.findByText('Completed')).toBeVisible();
    expect(changed()?.sort()).toEqual(['Meals: rarely', 'Note: Good week']);
  });

  test('restores what was typed in a form that was reopened during its submission', async () => {
    const {backend, restart, received} = await open('checkIn', {blocks: [block('Note', 'multiLineText')]});
    await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Fine');
    backend.faults.add({match: 'CheckInForm_submitForm', delay: 1500, times: 1});
    await userEvent.press(await submitButton());
    act(() => navigationRef.goBack());
    await press('Confirm');
    await press('Open the form');
    await userEvent.type(await screen.findByDisplayValue('Fine'), ', but my knee hurts');
    // The first submission takes 1500 ms, longer than the default timeout of `waitFor`, which is
    // 1000 ms. Its arrival must not delete the draft, because that already holds newer text. The
    // short wait afterwards lets the app handle the response before the restart.
    await waitFor(() => expect(received()).toHaveLength(1), {timeout: 3000});
    await waitMs(200);
    await restart();
    await screen.findByDisplayValue('Fine, but my knee hurts');
    await userEvent.press(await submitButton());
    expect(await screen.findByText('Completed')).toBeVisible();
    expect(received()).toEqual([{Note: 'Fine, but my knee hurts'}]);
  });

  /** Submits a check-in, but loses the response and the check whether it has arrived. */
  async function sendAndLoseResponse() {
    const blocks = [block('Sports', 'multiSelect'), block('Note', 'multiLineText')];
    const opened = await open('checkIn', {blocks});
    await userEvent.press(screen.getByRole('checkbox', {name: 'Often'}));
    await press('Continue');
    await userEvent.type(await screen.findByPlaceholderText('Add your answer...'), 'Good week');
    opened.backend.faults.add({match: 'CheckInForm_submitForm', status: 0, times: 1});
    // Without this second fault the form would find the stored answers and complete, as in the
    // earlier tests with a lost response. Losing both leaves it showing a failure although the
    // check-in has arrived.
    opened.backend.faults.add({match: 'useCoachFormResponseData_Response', status: 0, times: 1});
    await userEvent.press(await submitButton());
    expect(await screen.findByText(FAILURE)).toBeVisible();
    return opened;
  }

  test('confirms a check-in that has arrived, and starts a new one', async () => {
    const {restart, received} = await sendAndLoseResponse();
    // The draft still equals what was sent, so the restarted form can confirm it and start empty.
    // The next submission is a new check-in, which gives two entries, newest first.
    await restart();
    expect(await screen.findByText('Check-in completed')).toBeVisible();
    expect(await screen.findByRole('checkbox', {name: 'Often'})).not.toBeChecked();
    await press('Continue');
    await userEvent.type(await screen.findByPlaceholderText('Add your answer...'), 'Another week');
    await userEvent.press(await submitButton());
    expect(await screen.findByText('Completed')).toBeVisible();
    expect(received()).toEqual([{Note: 'Another week'}, {Note: 'Good week', Sports: 'often'}]);
  });

  test('updates a check-in that has arrived if the answers have changed since', async () => {
    const {restart, received} = await sendAndLoseResponse();
    // The draft now differs from what has arrived, so the form must not confirm it and drop the
    // new text. Submitting changes the existing response, hence one entry that still has the
    // Sports answer.
    await userEvent.type(await note(), ', really');
    await restart();
    await screen.findByDisplayValue('Good week, really');
    await userEvent.press(await submitButton());
    expect(await screen.findByText('Completed')).toBeVisible();
    expect(received()).toEqual([{Note: 'Good week, really', Sports: 'often'}]);
  });

  test('restores an update that failed', async () => {
    const {backend, restart, received} = await sendAndLoseResponse();
    await userEvent.type(await note(), ', really');
    // The first check-in has arrived, so this attempt is sent as an edit, and that is what the
    // fault refuses. The changed text has to survive the restart and be sent as an edit again, not
    // as a second check-in.
    backend.faults.add({match: 'editCheckinResponse', message: 'No', times: 1});
    await userEvent.press(await submitButton());
    expect(await screen.findByText(FAILURE)).toBeVisible();
    await restart();
    await screen.findByDisplayValue('Good week, really');
    await userEvent.press(await submitButton());
    expect(await screen.findByText('Completed')).toBeVisible();
    expect(received()).toEqual([{Note: 'Good week, really', Sports: 'often'}]);
  });

  test('restores a check-in that never arrived', async () => {
    const {backend, restart, received} = await open('checkIn', {blocks: [block('Note', 'multiLineText')]});
    await userEvent.type(screen.getByPlaceholderText('Add your answer...'), 'Good week');
    // The request is refused and nothing is stored, so after the restart the form has to bring the
    // answers back rather than report a completed check-in.
    backend.faults.add({match: 'CheckInForm_submitForm', message: 'No', times: 1});
    await userEvent.press(await submitButton());
    expect(await screen.findByText(FAILURE)).toBeVisible();
    await restart();
    await note();
    await userEvent.press(await submitButton());
    expect(await screen.findByText('Completed')).toBeVisible();
    expect(received()).toEqual([{Note: 'Good week'}]);
  });
});

test.each([
  ['the close button', async () => press('Close')],
  ['going back', async () => act(() => navigationRef.goBack())],
])('calls onComplete once when the completed form is closed by %s', async (_, leave) => {
  const onComplete = jest.fn();
  await open('checkIn', {blocks: [block('Note', 'multiLineText')], onComplete});
  await userEvent.press(await submitButton());
  expect(await screen.findByText('Completed')).toBeVisible();
  // Completing the form isn't enough; the callback belongs to leaving the completed page.
  expect(onComplete).not.toHaveBeenCalled();
  await leave();
  expect(onComplete).toHaveBeenCalledTimes(1);
  // The close button may leave the form's screen in place, and then the screen is removed here.
  // Its removal must not call `onComplete` a second time.
  if (navigationRef.getCurrentRoute()?.name === 'FormScreen') act(() => navigationRef.goBack());
  expect(onComplete).toHaveBeenCalledTimes(1);
});
