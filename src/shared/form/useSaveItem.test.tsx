/*
 * Exercises `useSaveItem` against a demo backend that can store a weight and still answer with an
 * error, so the form can't tell whether its save arrived. Tests start from one stored weight of
 * 80, render a small form, press its buttons and mostly compare the backend's sorted weights with
 * an expected list, where an extra number reveals a duplicate. The forms differ in what survives:
 * one stays open, one closes without a draft, one has a draft that outlives a restart. Faults are
 * used up by matching requests, so the moment a test adds one decides which request fails.
 */
import {useApolloClient, useQuery} from '@apollo/client/react';
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, waitFor} from '@testing-library/react-native';
import {useState} from 'react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {
  CreateMeasurementDocument,
  UpdateMeasurementDocument,
  WeightGoalDetailsScreen_WeightLogsDocument,
} from '@/api/operations/weight/WeightLogs.generated';
import {navigationRef} from '@/core/navigation';
import {useConst} from '@/core/react/useConst';
import {triggerRetry} from '@/core/retryTrigger';
import {Button, Form, Input, Text, Toast} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {openRoute} from '@testing/createStack';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {formDraftRecord, useFormDraft} from './useFormDraft';
import {useSaveItem} from './useSaveItem';

const date = '2026-03-02T08:00:00.000Z';
const listQuery = 'WeightGoalDetailsScreen_WeightLogs';

/** The client has logged one weight. */
function prepare() {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  // Has the same date as the weights that the forms send, so an older item with an equal value
  // differs from a new one by its id alone.
  client.measurements = [{id: 'before', metrics: {1: 80}, measuredAt: date}];
  // Reads the backend at the time of the call and sorts by value, so expectations don't depend on
  // the order of storage.
  const getWeights = () =>
    client.measurements.map(({metrics}) => Number(metrics?.[1])).sort((one, other) => one - other);
  return {backend, getWeights};
}

/** Presses "Save", but loses the response and fails the check that follows. */
async function saveWithoutResponse(backend: DemoBackend) {
  // Without a `message`, this fault stores the weight and then reports an error.
  backend.faults.add({match: 'CreateMeasurement', status: 500, times: 1});
  // Taken before the spy replaces `fetch`; looked up later, it would be the mock calling itself.
  const respond = backend.fetch.bind(backend);
  let isSent = false;
  const network = jest.spyOn(backend, 'fetch').mockImplementation(async request => {
    // A body can be read once, so a clone is read and the original stays intact for the backend.
    const text = await request.clone().text();
    // The list is also fetched before the first attempt, which must work.
    if (isSent && text.includes(listQuery)) throw new TypeError('Network request failed');
    // Set after the check above and before the response, so the create request passes and list
    // requests from then on fail.
    isSent ||= text.includes('CreateMeasurement');
    return respond(request);
  });
  await press('Save');
  // The error has to be visible before the network is restored. Otherwise the check for the item
  // could still succeed, and the save would no longer count as failed.
  await screen.findByText('An error occurred');
  network.mockRestore();
}

/**
 * Creates and updates use the fixed `date`, so entries differ by weight alone. The "Saved" toast
 * is the signal that tests wait for.
 */
function useWeightOptions() {
  const client = useApolloClient();
  return {
    module: 'test',
    create: (weight: number) =>
      client.mutate({mutation: CreateMeasurementDocument, variables: {input: {weight, date}}}),
    update: (id: string, weight: number) =>
      client.mutate({mutation: UpdateMeasurementDocument, variables: {id, input: {weight, date}}}),
    query: WeightGoalDetailsScreen_WeightLogsDocument,
    variables: {},
    onSaved: () => void Toast.show({title: 'Saved'}),
  };
}

interface LostResponseCase {
  presses: string[];
  /** The request that checks for the item fails too. */
  doesCheckFail?: boolean;
  /**
   * False leaves out `update`, so a changed input has to become another item.
   */
  canUpdate?: boolean;
  /**
   * False makes the backend refuse the request without storing the weight.
   */
  isApplied?: boolean;
}

describe('a new item whose response was lost', () => {
  function WeightForm({canUpdate}: {canUpdate: boolean}) {
    // Loads the list up front. The test waits for this, or the initial fetch could use up the list
    // fault meant for the check.
    const {data} = useQuery(WeightGoalDetailsScreen_WeightLogsDocument);
    // Equals the stored weight, so matching by value alone would take the old item for the new
    // one.
    const [weight, setWeight] = useState(80);
    const {update, ...weightOptions} = useWeightOptions();
    const {save} = useSaveItem({
      ...weightOptions,
      update: canUpdate ? update : undefined,
      items: ({me}) => me?.profile?.metricHistory,
      isSame: (log, sent) => Number(log.value) === sent,
      close: false,
    });
    return (
      <>
        {data && <Text>Loaded</Text>}
        <Button text="Save" onPress={() => void save(weight)} />
        <Button text="Heavier" onPress={() => setWeight(82)} />
      </>
    );
  }

  // Each row holds a name, the case and the expected weights. With "Save", "Heavier", "Save" and a
  // failed check, the first save stores a second 80. The next one turns it into 82, giving [80,
  // 82], or adds 82 if there is no `update`, giving [80, 80, 82].
  it.each<[string, LostResponseCase, number[]]>([
    ['is found, and not confused with an older one with the same value', {presses: ['Save']}, [80, 80]],
    ['isn’t created again by the next save', {presses: ['Save', 'Save'], doesCheckFail: true}, [80, 80]],
    ['is updated if the input has changed', {presses: ['Save', 'Heavier', 'Save'], doesCheckFail: true}, [80, 82]],
    [
      'is kept next to the changed one if items can’t be updated',
      {presses: ['Save', 'Heavier', 'Save'], doesCheckFail: true, canUpdate: false},
      [80, 80, 82],
    ],
    [
      'is created by the next save if the request never arrived',
      {presses: ['Save', 'Save'], isApplied: false},
      [80, 80],
    ],
  ])('%s', async (_, {presses, doesCheckFail = false, canUpdate = true, isApplied = true}, stored) => {
    const {backend, getWeights} = prepare();
    await renderScreen(() => <WeightForm canUpdate={canUpdate} />, {backend});
    await screen.findByText('Loaded');
    backend.faults.add({
      match: 'CreateMeasurement',
      times: 1,
      ...(isApplied ? {status: 500} : {status: 500, message: 'Down'}),
    });
    // Fails one list request, so the check after the first save learns nothing while the one in
    // the next save works.
    if (doesCheckFail) backend.faults.add({match: listQuery, status: 500, times: 1});
    for (const name of presses) await press(name);
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(getWeights()).toEqual(stored);
  });
});

describe('a form without a draft that is reopened after a lost response', () => {
  function WeightForm() {
    // Starts empty on every visit, so the reopened form knows the earlier weight only through what
    // `useSaveItem` has kept.
    const [weight, setWeight] = useState('');
    const {save} = useSaveItem({
      ...useWeightOptions(),
      items: ({me}) => me?.profile?.metricHistory,
      isSame: (log, sent) => Number(log.value) === sent,
    });
    return (
      <>
        <Input label="Weight" value={weight} onChangeText={setWeight} />
        <Button text="Save" onPress={() => void save(Number(weight))} />
      </>
    );
  }
  const enter = async (weight: string) => fireEvent.changeText(await screen.findByLabelText('Weight'), weight);

  // After 81 was stored without a response, entering 81 again finds that item, giving [80, 81].
  // Entering 82 adds one, giving [80, 81, 82], unlike in a form that stayed open, where it would
  // update the first.
  it.each([
    ['treats an equal entry as a retry', '81', [80, 81]],
    ['keeps the first entry if the second one differs', '82', [80, 81, 82]],
  ])('%s', async (_, second, stored) => {
    const {backend, getWeights} = prepare();
    await renderScreen(WeightForm, {backend});
    await enter('81');
    await saveWithoutResponse(backend);
    act(() => navigationRef.goBack());
    // Mounts a new form within the same rendered app, so this is a second visit and not a restart.
    openRoute('TestedScreen');
    await enter(second);
    await press('Save');
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(getWeights()).toEqual(stored);
  });
});

describe('a form with a draft', () => {
  // The draft is stored as JSON, where a date becomes a string; coercion turns it back into a
  // `Date`.
  const unsavedWeight = formDraftRecord<{weight: string; date: Date}>('TEST_WEIGHT', {
    weight: z.string(),
    date: z.coerce.date(),
  });

  function WeightForm({route}: {route?: {params?: {id?: string; weight?: string}}}) {
    const {id, weight: stored = ''} = route?.params ?? {};
    // `useConst` keeps the defaults of the first render; a new object with a new `Date` would
    // otherwise be built on each one.
    const methods = useForm({defaultValues: useConst(() => ({weight: stored, date: new Date()}))});
    const draft = useFormDraft(methods, unsavedWeight(), {isExisting: id !== undefined});
    const {save} = useSaveItem({
      ...useWeightOptions(),
      id,
      draft,
      items: ({me}) => me?.profile?.metricHistory,
      isSame: (log, sent) => Number(log.value) === sent,
    });
    return (
      <Form methods={methods}>
        <Form.Input name="weight" label="Weight" />
        <Button text="Save" onPress={() => void methods.handleSubmit(({weight}) => save(Number(weight)))()} />
        <Button text="Discard" onPress={draft.clear} />
      </Form>
    );
  }

  const openForm = async (backend: DemoBackend, params = {}) => {
    await renderScreen(WeightForm, {backend, params});
    return screen.findByLabelText('Weight');
  };
  // Unmounts the whole app and renders it again with the same backend, so the form has to recover
  // its input from the persisted draft.
  const restart = (backend: DemoBackend) => {
    screen.unmount();
    return openForm(backend);
  };
  const loseWeight = async (backend: DemoBackend, weight: string) => {
    fireEvent.changeText(await openForm(backend), weight);
    await saveWithoutResponse(backend);
  };

  // Both ways run the same check in `useSaveItem`: its effect runs it on mount and again when a
  // retry is triggered. No button is pressed.
  it.each([
    ['the form is reopened after a restart', restart],
    ['the network returns', async () => act(triggerRetry)],
  ])('closes with a message if the lost save turns up when %s', async (_, checkAgain) => {
    const {backend, getWeights} = prepare();
    await loseWeight(backend, '81');
    await checkAgain(backend);
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(screen.queryByText('An error occurred')).toBeNull();
    expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');

    // The found save must have removed its pending record. An equal weight is then a new entry,
    // giving [80, 81, 81], and not a retry.
    fireEvent.changeText(await openForm(backend), '81');
    await press('Save');
    await waitFor(() => expect(getWeights()).toEqual([80, 81, 81]));
  });

  it('closes after saving an entry that was typed before a restart', async () => {
    const {backend, getWeights} = prepare();
    fireEvent.changeText(await openForm(backend), '81');
    expect(await restart(backend)).toHaveDisplayValue('81');
    await press('Save');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    expect(getWeights()).toEqual([80, 81]);
  });

  it('updates the saved item if the input was changed after a lost response', async () => {
    const {backend, getWeights} = prepare();
    await loseWeight(backend, '81');
    // The draft now says 82 while the pending create was entered as 81, so the check after the
    // restart must not close the form.
    fireEvent.changeText(screen.getByLabelText('Weight'), '82');
    const field = await restart(backend);
    // Gives the check time to finish; without the wait, the next line could pass before a wrongly
    // closed form disappears.
    await waitMs(300);
    expect(field).toHaveDisplayValue('82');
    await press('Save');
    await waitFor(() => expect(getWeights()).toEqual([80, 82]));
  });

  it('creates a new item after the draft of a lost save was discarded', async () => {
    const {backend, getWeights} = prepare();
    await loseWeight(backend, '81');
    // Clearing the draft also drops its pending create. The 81 stays on the server, and 82 is
    // added instead of replacing it.
    await press('Discard');
    fireEvent.changeText(await restart(backend), '82');
    await press('Save');
    await waitFor(() => expect(getWeights()).toEqual([80, 81, 82]));
  });

  it('doesn’t duplicate an item that “Try again” sends after a lost response', async () => {
    const {backend, getWeights} = prepare();
    fireEvent.changeText(await openForm(backend), '81');
    // The delay keeps the request under way while the user leaves the form, so its error arrives
    // after the form has gone.
    backend.faults.add({match: 'CreateMeasurement', status: 500, delay: 300, times: 1});
    await press('Save');
    // Added after the press to hit the check that follows the lost response, not the list fetch
    // that precedes the create.
    backend.faults.add({match: listQuery, status: 500, times: 1});
    act(() => navigationRef.dispatch(StackActions.popToTop()));
    await press('Try again');
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(getWeights()).toEqual([80, 81]);
  });

  it('keeps the original value if it was entered again after a lost response', async () => {
    const {backend} = prepare();
    fireEvent.changeText(await openForm(backend, {id: 'before', weight: '80'}), '81');
    backend.faults.add({match: 'UpdateMeasurement', status: 500, times: 1});
    await press('Save');
    await screen.findByText('An error occurred');
    // Back to the form's default value, which could look like no change. The server may already
    // hold 81, so the draft has to survive.
    fireEvent.changeText(screen.getByLabelText('Weight'), '80');
    screen.unmount();
    // The reopened form receives 81, as the server now has it, yet must show the 80 that was typed
    // last.
    expect(await openForm(backend, {id: 'before', weight: '81'})).toHaveDisplayValue('80');
  });

  it('updates an existing item and closes the screen', async () => {
    const {backend, getWeights} = prepare();
    fireEvent.changeText(await openForm(backend, {id: 'before'}), '79');
    await press('Save');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    // A single weight proves that the `id` led to an update and that nothing was created.
    expect(getWeights()).toEqual([79]);
  });
});
