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
import {triggerRetry} from '@/core/retryTrigger';
import {Button, Form, Text, Toast} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {formDraftRecord, useFormDraft} from './useFormDraft';
import {useSaveItem} from './useSaveItem';

const date = '2026-03-02T08:00:00.000Z';
const listQuery = 'WeightGoalDetailsScreen_WeightLogs';

/** One weight was logged before. */
function prepare() {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  client.measurements = [{id: 'before', metrics: {1: 80}, measuredAt: date}];
  const getWeights = () =>
    client.measurements.map(({metrics}) => Number(metrics?.[1])).sort((one, other) => one - other);
  return {backend, getWeights};
}

/** How a weight is created, corrected and found. */
function useNewWeight() {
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

interface LostCase {
  presses: string[];
  /** Neither does the look after it come through. */
  isStyleLost?: boolean;
  canCorrect?: boolean;
  isApplied?: boolean;
}

describe('something new whose answer was lost', () => {
  function WeightForm({canCorrect}: {canCorrect: boolean}) {
    const {data} = useQuery(WeightGoalDetailsScreen_WeightLogsDocument);
    const [weight, setWeight] = useState(80);
    const {update, ...newWeight} = useNewWeight();
    const {save} = useSaveItem({
      ...newWeight,
      update: canCorrect ? update : undefined,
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

  it.each<[string, LostCase, number[]]>([
    ['is found, and isn’t taken for an equal one from before', {presses: ['Save']}, [80, 80]],
    ['isn’t stored again', {presses: ['Save', 'Save'], isStyleLost: true}, [80, 80]],
    [
      'is corrected when something else is entered by then',
      {presses: ['Save', 'Heavier', 'Save'], isStyleLost: true},
      [80, 82],
    ],
    [
      'stays beside the next one where nothing can be corrected',
      {presses: ['Save', 'Heavier', 'Save'], isStyleLost: true, canCorrect: false},
      [80, 80, 82],
    ],
    ['is sent again when it never arrived', {presses: ['Save', 'Save'], isApplied: false}, [80, 80]],
  ])('%s', async (_, {presses, isStyleLost = false, canCorrect = true, isApplied = true}, stored) => {
    const {backend, getWeights} = prepare();
    await renderScreen(() => <WeightForm canCorrect={canCorrect} />, {backend});
    await screen.findByText('Loaded');
    backend.faults.add({
      match: 'CreateMeasurement',
      times: 1,
      ...(isApplied ? {status: 500} : {status: 500, message: 'Down'}),
    });
    if (isStyleLost) backend.faults.add({match: listQuery, status: 500, times: 1});
    for (const name of presses) await press(name);
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(getWeights()).toEqual(stored);
  });
});

describe('a form with a draft', () => {
  const unsavedWeight = formDraftRecord<{weight: string}>('TEST_WEIGHT', {weight: z.string()});

  function WeightForm({route}: {route?: {params?: {id?: string}}}) {
    const methods = useForm({defaultValues: {weight: ''}});
    const draft = useFormDraft(methods, unsavedWeight());
    const {save} = useSaveItem({
      ...useNewWeight(),
      id: route?.params?.id,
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
  const restart = (backend: DemoBackend) => {
    screen.unmount();
    return openForm(backend);
  };
  /** It arrives, but nobody can tell. */
  const loseWeight = async (backend: DemoBackend, weight: string) => {
    fireEvent.changeText(await openForm(backend), weight);
    backend.faults.add({match: 'CreateMeasurement', status: 500, times: 1});
    const answer = backend.fetch.bind(backend);
    let isSent = false;
    const network = jest.spyOn(backend, 'fetch').mockImplementation(async request => {
      const text = await request.clone().text();
      // What is listed before the first send is asked for, too.
      if (isSent && text.includes(listQuery)) throw new TypeError('Network request failed');
      isSent ||= text.includes('CreateMeasurement');
      return answer(request);
    });
    await press('Save');
    await screen.findByText('An error occurred');
    network.mockRestore();
  };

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

    fireEvent.changeText(await openForm(backend), '81');
    await press('Save');
    await waitFor(() => expect(getWeights()).toEqual([80, 81, 81]));
  });

  it('corrects with a press what has arrived and was changed since', async () => {
    const {backend, getWeights} = prepare();
    await loseWeight(backend, '81');
    fireEvent.changeText(screen.getByLabelText('Weight'), '82');
    const field = await restart(backend);
    await waitMs(300);
    expect(field).toHaveDisplayValue('82');
    await press('Save');
    await waitFor(() => expect(getWeights()).toEqual([80, 82]));
  });

  it('leaves alone what was given up', async () => {
    const {backend, getWeights} = prepare();
    await loseWeight(backend, '81');
    await press('Discard');
    fireEvent.changeText(await restart(backend), '82');
    await press('Save');
    await waitFor(() => expect(getWeights()).toEqual([80, 81, 82]));
  });

  it('doesn’t duplicate an item that “Try again” sends after a lost response', async () => {
    const {backend, getWeights} = prepare();
    fireEvent.changeText(await openForm(backend), '81');
    backend.faults.add({match: 'CreateMeasurement', status: 500, delay: 300, times: 1});
    await press('Save');
    backend.faults.add({match: listQuery, status: 500, times: 1});
    act(() => navigationRef.dispatch(StackActions.popToTop()));
    await press('Try again');
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(getWeights()).toEqual([80, 81]);
  });

  it('corrects what has an id, and closes', async () => {
    const {backend, getWeights} = prepare();
    fireEvent.changeText(await openForm(backend, {id: 'before'}), '79');
    await press('Save');
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    expect(getWeights()).toEqual([79]);
  });
});
