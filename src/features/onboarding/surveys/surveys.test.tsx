/*
 * Runs the survey screens against a demo backend: which survey opens from the Today screen, what
 * happens without a published form, and how the exit menu reacts to a submission. `prepare`
 * creates the backend, signs in the client with the given email and returns objects from its
 * store. Tests change those objects and pass the same backend to `renderScreen`, so the screens
 * see the changes.
 */
import {act, fireEvent, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {HealthAssessmentFormScreen} from './HealthAssessmentFormScreen';
import {NpsSurveyScreen} from './NpsSurveyScreen';
import {snoozeHealthAssessment, snoozeNpsSurvey} from './snooze';
import {TodaySurveys} from './TodaySurveys';

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Snoozes survive in this store and would keep surveys from opening in later tests.
  keyValueStore.remove(...keyValueStore.keys());
});

function prepare(email: string) {
  const backend = createDemoBackend();
  const {accounts, clients, coaches, forms} = backend.store();
  const account = accounts.find(one => one.email === email)!;
  const client = clients.find(({accountId}) => accountId === account.id)!;
  // Snoozes are stored per user, so the owner must be set before a test calls one of the snooze
  // functions.
  setRecordOwner({accountId: account.id, profileId: client.profile.id});
  return {backend, client, coach: coaches.find(({id}) => id === client.coachId)!, forms};
}

describe('the Today screen', () => {
  type Prepared = ReturnType<typeof prepare>;
  // The screens listed in `leadsTo` show up as text: the route name, followed by its params as
  // JSON.
  const assessment = /^HealthAssessmentFormScreen/;
  const survey = /^NpsSurveyScreen \{"surveyId":".+","formId":".+"\}/;

  // This demo client has both an assessment and a survey due. The first case changes nothing. Each
  // of the others breaks one condition for the assessment, after which the survey has to open.
  it.each<[string, RegExp, (prepared: Prepared) => void]>([
    ['the health assessment first', assessment, () => undefined],
    ['the survey if the assessment is snoozed', survey, snoozeHealthAssessment],
    [
      'the survey if the client hasn’t completed the onboarding',
      survey,
      ({client}) => (client.requiredOnboarding = true),
    ],
    [
      'the survey if the coach doesn’t use interventions',
      survey,
      ({coach}) => (coach.featureFlagMap = {...coach.featureFlagMap, healthAssessmentInterventions: false}),
    ],
    [
      'the survey if the coach has no assessment in the client’s language',
      survey,
      ({forms}) => forms.forEach(form => form.type === 'healthAssessment' && (form.locale = 'da-DK')),
    ],
  ])('opens %s', async (_what, opened, change) => {
    const prepared = prepare('assessment@demo.test');
    // Has to run before rendering, since `TodaySurveys` reads the snooze state just once, when it
    // mounts.
    change(prepared);
    const leadsTo = ['HealthAssessmentFormScreen', 'NpsSurveyScreen'];
    await renderScreen(TodaySurveys, {backend: prepared.backend, account: 'assessment@demo.test', leadsTo});
    expect(await screen.findByText(opened)).toBeVisible();
  });

  it('opens neither if both are snoozed', async () => {
    prepare('assessment@demo.test');
    snoozeNpsSurvey();
    snoozeHealthAssessment();
    await renderScreen(TodaySurveys, {account: 'assessment@demo.test', leadsTo: ['NpsSurveyScreen']});
    // There is nothing to wait for when no screen opens, so the test allows time in which one
    // could have opened.
    await waitMs(1500);
    expect(screen.queryByText(/Screen/)).toBeNull();
  });
});

it('a health assessment can be loaded again once it’s published', async () => {
  const {backend, forms} = prepare('assessment@demo.test');
  const form = forms.find(({type, locale}) => type === 'healthAssessment' && locale === 'en-US')!;
  const {publishedAt} = form;
  // Without a publication date the form isn't offered, so the screen starts with its error state.
  form.publishedAt = null;
  await renderScreen(HealthAssessmentFormScreen, {backend, account: 'assessment@demo.test'});
  await press('Try again');
  // The first retry still finds nothing, so the button must be there again. Only the second one
  // follows the publication.
  expect(await screen.findByRole('button', {name: 'Try again'})).toBeVisible();
  form.publishedAt = publishedAt;
  await press('Try again');
  expect(await screen.findByText('Welcome')).toBeVisible();
  await press('Continue');
  expect(await screen.findByText('I have felt cheerful and in good spirits')).toBeVisible();
});

it('a survey without a published form shows an error', async () => {
  const {backend, client, forms} = prepare('survey@demo.test');
  // Unpublishes the very form that the params below refer to.
  forms.find(({id}) => id === client.surveyFormId)!.publishedAt = null;
  const params = {surveyId: 'survey', formId: client.surveyFormId};
  await renderScreen(NpsSurveyScreen, {backend, account: 'survey@demo.test', params});
  expect(await screen.findByRole('button', {name: 'Go back'})).toBeVisible();
});

// Submitting and leaving overlap here: the menu opens while the request is on its way, and must
// not stay on top of the final page.
it('the menu for leaving a survey closes once the survey is submitted', async () => {
  const {backend, client} = prepare('survey@demo.test');
  const params = {surveyId: 'survey', formId: client.surveyFormId};
  await renderScreen(NpsSurveyScreen, {backend, account: 'survey@demo.test', params});
  // Moves the slider one step through its accessibility action, which needs no simulated drag.
  fireEvent(await screen.findByRole('slider'), 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
  await press('Continue');
  // Has to be in place before 'Submit' is pressed, or the response could arrive before the menu
  // opens.
  const release = holdRequest('NpsForm_submitForm');
  await press('Submit');
  // Doesn't leave the screen, because the exit confirmation steps in and shows the menu.
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Remind me tomorrow')).toBeVisible();
  release();
  expect(await screen.findByText("You're done!")).toBeVisible();
  // The menu may disappear slightly later than the final page appears, hence the wait.
  await waitFor(() => expect(screen.queryByText('Remind me tomorrow')).toBeNull());
});
