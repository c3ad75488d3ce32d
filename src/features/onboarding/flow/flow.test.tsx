/*
 * Runs the onboarding screens against a demo backend and checks what the client sees and what the
 * server stores. Each test creates its own backend, adds faults that match a request by name,
 * renders a screen for the same new account and then acts as the client. `leadsTo` names the
 * screens that may open, whose names then appear as text. Most of the cases concern requests that
 * fail, arrive late or lose their response, since answers must be neither lost nor stored twice.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {notifications} from '@/platform/notifications';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {press as pressButton} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {TodaySurveys} from '../surveys/TodaySurveys';
import {BasicOnboardingScreen} from './basic/BasicOnboardingScreen';
import {OnboardingFormScreen} from './form/OnboardingFormScreen';
import {useOnboardingFormData} from './form/useOnboardingFormData';
import {RequiredOnboarding} from './RequiredOnboarding';

const account = 'new@demo.test';

/**
 * Also returns the account's client record, so that tests can change the server's state and count
 * the stored responses.
 */
function createBackend() {
  const backend = createDemoBackend();
  const {accounts, clients, forms} = backend.store('EU');
  const {id} = accounts.find(({email}) => email === account)!;
  const client = clients.find(({accountId}) => accountId === id)!;
  return {backend, client, forms};
}

it('appends the published health assessment, even if the first request failed', async () => {
  const {backend, forms} = createBackend();
  const onboarding = forms.find(({type}) => type === 'onboarding')!;
  const healthAssessment = forms.find(({type}) => type === 'healthAssessment')!;
  // Shows the hook's state as text. Loading is checked first, so `Failed` appears only once no
  // request is running.
  function Form() {
    const {error, loading, healthAssessmentFormVersion, sections, refetch} = useOnboardingFormData(
      onboarding.id,
      'en-US',
    );
    return (
      <>
        <Text>{loading ? 'Loading' : error ? 'Failed' : `${sections.length} ${healthAssessmentFormVersion?.id}`}</Text>
        <Button text="Try again" onPress={refetch} />
      </>
    );
  }
  // Fails only once, so the press on "Try again" gets a real response. The 5 sections expected
  // below include those of the health assessment.
  backend.faults.add({match: 'Onboarding_health_assessment_form_data_query', message: 'broken', times: 1});
  await renderScreen(Form, {backend, account});
  await screen.findByText('Failed');
  await userEvent.press(screen.getByRole('button', {name: 'Try again'}));
  await screen.findByText(`5 ${healthAssessment.formVersion!.id}`);
});

/**
 * Replaces the whole text in one synchronous event, which keeps the short waits between taps
 * predictable.
 */
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

/**
 * Only the first field is awaited, because the whole block appears at once when the form has
 * loaded.
 */
async function fillInBasicForm() {
  await screen.findByLabelText('Weight');
  type('Height', '172');
  type('Fat percentage', '25');
  type('Weight', '70');
  await pressButton(/^Sex/);
  await userEvent.press(await screen.findByText('Female'));
}

// The pause before sending is 300 ms. The first tap has weight 70, the second comes about 100 ms
// later with 71 and restarts the pause, and 72 is typed after that. One request with 71 must
// result.
it('submits the basic form once, with the answers at the last tap', async () => {
  const {backend, client} = createBackend();
  jest.spyOn(console, 'error').mockImplementation(); // there is no screen below to go back to
  backend.faults.add({match: 'OnboardingWelcomeVideoQuery', message: 'broken', times: 1});
  // The slow submission leaves time to load the welcome video again before the form finishes and
  // has to choose the next screen.
  backend.faults.add({match: 'OnboardingForm_submitForm', delay: 1000, times: 1});
  await renderScreen(BasicOnboardingScreen, {backend, account, leadsTo: ['OnboardingWelcomeVideoScreen']});
  await fillInBasicForm();

  const press = () => fireEvent.press(screen.getByRole('button', {name: 'Continue'}));
  await waitFor(() => expect(screen.getByRole('button', {name: 'Continue'})).toBeEnabled());
  press();
  await waitMs(100);
  type('Weight', '71');
  press();
  await waitMs(100);
  type('Weight', '72');
  // Only about 100 ms have passed since the second tap, so nothing may have been sent yet.
  expect(client.responses).toHaveLength(0);
  // Set up after the first load, so the profile request found at the end must be a new one.
  const requests = jest.spyOn(backend, 'fetch');
  // Refetches the welcome video, which had failed to load.
  act(triggerRetry);

  await screen.findByText(/^OnboardingWelcomeVideoScreen/);
  expect(client.responses).toHaveLength(1);
  expect(client.responses[0]!.answers.find(({question}) => question?.metricType === 'weight')?.value).toBe('71');
  // The profile contains the weight, which is needed to calculate calories.
  await waitFor(() => expect(requests.mock.calls.some(([{url}]) => url.includes('useProfile_Settings'))).toBe(true));
});

// Both the response and the check that follows it are lost, so the app reports a failure although
// the server has the answers. The second attempt must discover that and go on without storing
// another response.
it('submits the basic form once if the response is lost and the client opens it again', async () => {
  const {backend, client} = createBackend();
  await renderScreen(BasicOnboardingScreen, {backend, account, leadsTo: ['OnboardingWelcomeVideoScreen']});
  await fillInBasicForm();
  // The server still handles this request: the test waits for one stored response below.
  backend.faults.add({match: 'OnboardingForm_submitForm', status: 0, times: 1});
  // The delay keeps the save running long enough to type into the locked form.
  backend.faults.add({match: 'RequiredOnboarding', delay: 500, status: 0, times: 1});
  await pressButton('Continue');
  await waitFor(() => expect(client.responses).toHaveLength(1));
  type('Weight', '71');
  // The field is locked during the save, so 71 is not accepted.
  expect(screen.getByLabelText('Weight')).toHaveDisplayValue('70');
  expect(await screen.findByText('Could not send data. Please try again later.')).toBeVisible();

  // Leaves the form and opens it again, so the second attempt starts from a new mount with the
  // restored draft. Both faults are used up by now.
  act(() => navigationRef.goBack());
  act(() => navigationRef.navigate('TestedScreen' as never));
  await pressButton('Continue');
  expect(await screen.findByText(/^OnboardingWelcomeVideoScreen/)).toBeVisible();
  expect(client.responses).toHaveLength(1);
});

/**
 * Registers both ways out of the coach's form: the tabs and the welcome video.
 */
const openCoachForm = ({backend, forms}: ReturnType<typeof createBackend>) =>
  renderScreen(OnboardingFormScreen, {
    backend,
    account,
    params: {formId: forms.find(({type}) => type === 'onboarding')!.id},
    leadsTo: ['ClientTabNavigator', 'OnboardingWelcomeVideoScreen'],
  });

it('opens the welcome video instead of the coach’s form if the server already has the answers', async () => {
  const demo = createBackend();
  // Puts the server in the state it has after a submission whose response never reached the app.
  demo.client.requiredOnboarding = false;
  await openCoachForm(demo);
  expect(await screen.findByText('Questionnaire completed')).toBeVisible();
  expect(screen.getByText(/^OnboardingWelcomeVideoScreen/)).toBeVisible();
});

it('keeps the coach’s form open when the app retries after a partial response', async () => {
  const demo = createBackend();
  // Breaks one field of the response. `requiredOnboarding` still arrives as true, and this first
  // value is the one that counts.
  demo.backend.faults.add({match: 'RequiredOnboarding', field: 'hasPublishedOnboardingForm'});
  await openCoachForm(demo);
  const field = await screen.findByLabelText('Weight');
  // The retry would now read false, which closes the form if the hook takes a later value.
  demo.client.requiredOnboarding = false;
  act(triggerRetry);
  // There is no event to wait for when nothing should happen, so this gives the retry time to do
  // its work.
  await waitMs(500);
  // The same field: a form that is mounted again has cancelled its upload.
  expect(screen.getByLabelText('Weight')).toBe(field);
});

it('restores the answers of the basic form after a restart', async () => {
  const {backend} = createBackend();
  const open = async () => {
    await renderScreen(BasicOnboardingScreen, {backend, account, leadsTo: ['OnboardingWelcomeVideoScreen']});
    return screen.findByLabelText('Height');
  };
  fireEvent.changeText(await open(), '172');
  // Stands in for a restart: component state is gone, and only the stored draft can bring back
  // 172.
  screen.unmount();
  expect(await open()).toHaveDisplayValue('172');
});

/**
 * Mounts both checks side by side, as they compete to open a screen.
 */
const Tabs = () => (
  <>
    <RequiredOnboarding />
    <TodaySurveys />
  </>
);

it('opens the onboarding even after a partial response', async () => {
  const {backend} = createBackend();
  jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
  backend.faults.add({match: 'RequiredOnboarding', field: 'hasPublishedOnboardingForm'});
  await renderScreen(RequiredOnboarding, {backend, account, leadsTo: ['StartOnboardingScreen']});
  expect(await screen.findByText(/^StartOnboardingScreen/)).toBeVisible();
});

it('skips the onboarding if the coach has no published form', async () => {
  const {backend, forms} = createBackend();
  // Unpublishes every onboarding form, because a single published one would be enough to start the
  // onboarding.
  for (const form of forms) if (form.type === 'onboarding') form.publishedAt = null;
  jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
  await renderScreen(Tabs, {backend, account, leadsTo: ['StartOnboardingScreen', 'NpsSurveyScreen']});
  // The survey opens only after the onboarding, if there is one.
  expect(await screen.findByText(/^NpsSurveyScreen/)).toBeVisible();
});

// While the check has failed, it is unknown whether onboarding is needed. Neither screen may open
// until the retry answers that.
it('retries the onboarding check after an error, and opens no survey before that', async () => {
  const {backend} = createBackend();
  jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
  backend.faults.add({match: 'RequiredOnboarding', message: 'broken', times: 1});
  await renderScreen(Tabs, {backend, account, leadsTo: ['StartOnboardingScreen', 'NpsSurveyScreen']});
  await waitMs(2000);
  // Matches the name of either screen in `leadsTo`, so it covers the survey and the onboarding
  // together.
  expect(screen.queryByText(/Screen/)).toBeNull();
  act(triggerRetry);
  expect(await screen.findByText(/^StartOnboardingScreen/)).toBeVisible();
});
