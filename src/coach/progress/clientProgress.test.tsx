/*
 * Tests the progress page against a demo backend, and the selection hook and the axis labels on
 * their own. The page tests call open, which gives a client four weekly check-ins and then records
 * the requests for their form responses. They compare the joined texts of the screen, so a value
 * is checked together with its label. The notes "Week 0" to "Week 3" tell which check-in the
 * details show, which can differ from the selected one for a moment.
 */
import {useQuery} from '@apollo/client/react';
import {act, fireEvent, renderHook, screen, waitFor} from '@testing-library/react-native';
import {addSeconds, subDays} from 'date-fns';

import {ClientInfo_DataDocument} from '@/api/operations/clients/ClientInfo.generated';
import type {UseClientProgress_ProfileFragment} from '@/api/operations/clients/ClientProgress.generated';
import {SystemMeasurementMetric as Metric} from '@/shared/measurement';
import {useParams} from '@/shared/navigation';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ClientProgress} from './ClientProgress';
import {formatLabels} from './graph/ClientProgressGraph';
import {useClientProgress} from './useClientProgress';

/**
 * Shared by the tests of this file, which therefore check only its last call.
 */
const lockTabs = jest.fn();

/**
 * Renders nothing until the client has loaded, so the tests have to wait for their first text.
 */
function ProgressPage() {
  const {profileId} = useParams('ClientInfoScreen');
  const {data} = useQuery(ClientInfo_DataDocument, {variables: {id: profileId}});
  return data?.profile ? <ClientProgress client={data.profile} lockTabs={lockTabs} /> : null;
}

/**
 * From old to new, each entry covering one case. The first has no values, the third has no weight
 * and relies on the one before, and the hip appears only in the last, so it has no change yet. The
 * last check-in adds up to 88 + 100 = 188 cm. Compared with the first values, the waist changes by
 * -2 cm and the weight by 78.3 - 80 = -1.7 kg.
 */
const METRICS: Record<number, number>[] = [
  {},
  {[Metric.Weight]: 80, [Metric.WaistCirc]: 90},
  {[Metric.WaistCirc]: 89},
  {[Metric.Weight]: 78.3, [Metric.WaistCirc]: 88, [Metric.HipCirc]: 100},
];

/** Four weekly check-ins. The last one is today. */
async function open({isImperial = false, isEmpty = false} = {}) {
  const backend = createDemoBackend();
  const {clients, coaches} = backend.store();
  const client = clients[0]!;
  if (isImperial) for (const {settings} of coaches) if (settings) settings.measurementSystem = 'imperial';
  const noon = new Date().setHours(12, 0, 0, 0);
  // Built from old to new, then reversed, because the backend's list has the newest first. Only
  // the last check-in is unread, which is enough to show the button for marking.
  client.measurements = METRICS.map((metrics, index) => {
    // Index 0 is 7 * 3 = 21 days ago, index 3 is today.
    const at = subDays(noon, 7 * (METRICS.length - 1 - index)).toISOString();
    const weightMeasuredAt = metrics[Metric.Weight] ? at : null;
    return {
      id: `check-in ${index}`,
      metrics,
      measuredAt: at,
      weightMeasuredAt,
      createdAt: at,
      readAt: index === 3 ? null : at,
      note: `Week ${index}`,
      coachFormResponseId: client.responses[index]!.id,
    };
  }).reverse();
  if (isEmpty) client.measurements = [];
  const detailRequests: string[] = [];
  await renderScreen(ProgressPage, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  // Replaced after rendering, so requests sent while renderScreen runs aren't recorded.
  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    // One body may contain several operations, so each match counts. The quote after the name
    // rules out longer names with the same beginning.
    detailRequests.push(...(String(init?.body).match(/fetch_check_in_response_query(?=")/g) ?? []));
    return send(input, init);
  };
  return {backend, client, detailRequests};
}

const next = () => press('Next update');
const previous = () => press('Previous update');

/** All visible texts in reading order. */
const read = () =>
  screen
    .getAllByText(/./)
    .map(({props}) => [props.children].flat(9).join(''))
    .join(' · ');

it.each([
  [
    false,
    [
      'Start · 80 kg · Weight · 78.3 kg',
      'Total weight change · -1.7 kg',
      'Total circumference change · -2 cm',
      'Total cm · 188 cm',
    ],
    ['-1.7 kg', 'Waist · -2 cm · (88 cm)', 'Hip · ±0 cm · (100 cm)'],
  ],
  [
    // 80 kg are 176.37 lb, 78.3 kg are 172.62 lb; 2 cm are 0.79 in, 188 cm are 74.02 in.
    true,
    [
      'Start · 176.4 lbs · Weight · 172.6 lbs',
      'Total weight change · -3.7 lbs',
      'Total circumference change · -0.8 in',
      'Total in · 74 in',
    ],
    ['-3.7 lbs', 'Waist · -0.8 in · (34.6 in)', 'Hip · ±0 in · (39.4 in)'],
  ],
])('shows the changes since the first check-in (imperial: %s)', async (isImperial, stats, details) => {
  await open({isImperial});
  await screen.findByText('Week 3');
  for (const stat of stats) expect(read()).toContain(stat);
  // The changes per body part are in the content of the row, so the rows are pressed before the
  // details are compared.
  await press(/Total weight change/);
  await press(/Total circumference change/);
  for (const detail of details) expect(read()).toContain(detail);
});

it('shows the values of each check-in and loads details only where the selection stops', async () => {
  const {detailRequests} = await open();
  await screen.findByText('Week 3');
  // The latest check-in is selected at first, so there is none after it.
  expect(screen.getByRole('button', {name: 'Next update'})).toBeDisabled();
  await previous();
  // Without a weight of its own, it shows the one from the week before.
  expect(read()).toMatch(/Last available weight · 80 kg · \(\w+\s\d+.*?\) · Goal/);
  // Forgets the requests so far. From here on, only those caused by the two taps count.
  detailRequests.length = 0;
  // Both taps within the delay, even on a slow machine.
  for (let count = 0; count < 2; count++) fireEvent.press(screen.getByRole('button', {name: 'Previous update'}));
  // Week 0 has no weight and none before it, hence the dash. The start weight still comes from
  // Week 1.
  expect(read()).toContain('Start · 80 kg · Last available weight · -');
  expect(screen.getByRole('button', {name: 'Previous update'})).toBeDisabled();
  expect(await screen.findByText('Week 0')).toBeVisible();
  expect(read()).toContain('Total weight change · N/A');
  // The taps go from Week 2 over Week 1 to Week 0. One request means that Week 1 was passed
  // without loading its details.
  await waitFor(() => expect(detailRequests).toHaveLength(1));
  await next();
  expect(await screen.findByText('Week 1')).toBeVisible();
  // Week 1 has the first weight, so it is compared with itself.
  expect(read()).toContain('Total weight change · ±0 kg');
});

it('selects the check-in in the middle during a drag and locks the tabs until it ends', async () => {
  await open();
  await screen.findByText('Week 3');
  await press('Month');
  const graph = screen.getByTestId('graphScroller', {includeHiddenElements: true});
  const drag = (x: number) => fireEvent.scroll(graph, {nativeEvent: {contentOffset: {x, y: 0}}});
  // Without a preceding scrollBeginDrag, a scroll must not change the selection, so the header
  // still says "Today".
  drag(0);
  expect(screen.getByText('Today')).toBeVisible();

  fireEvent(graph, 'scrollBeginDrag');
  expect(lockTabs).toHaveBeenLastCalledWith(true);
  drag(0);
  // The first check-in with a weight. The details wait until the drag ends.
  expect(read()).toContain('Start · 80 kg · Weight · 80 kg');
  // The header has already moved to Week 1, while the details still show the check-in from before
  // the drag.
  expect(screen.getByText('Week 3')).toBeVisible();
  fireEvent(graph, 'scrollEndDrag');
  expect(lockTabs).toHaveBeenLastCalledWith(false);
  expect(await screen.findByText('Week 1')).toBeVisible();
});

it('marks check-ins as seen and offers to retry after a failure', async () => {
  const {backend, client} = await open();
  // Only the first request fails, so the second press can succeed.
  backend.faults.add({match: 'ClientProgress_MeasurementsRead', message: 'broken', times: 1});
  await press('Mark as seen');
  expect(await screen.findByText('An error occurred')).toBeVisible();
  await press('Mark as seen');
  // Reads the backend's own data, which proves that the change arrived there and not just on the
  // screen.
  await waitFor(() => expect(client.measurements.every(({readAt}) => readAt)).toBe(true));
  expect(screen.queryByText('Mark as seen')).toBeNull();
});

it('shows a new check-in before marking it as seen', async () => {
  const {client} = await open();
  await screen.findByText('Week 3');
  // After this choice the selection no longer follows new check-ins by itself. Only the press on
  // the button can bring up the new one.
  await previous();
  const [latest] = client.measurements;
  const measuredAt = addSeconds(latest!.measuredAt!, 1).toISOString();
  // Goes straight into the backend's list, so the page doesn't know of it until it asks. The copy
  // takes over the missing readAt and is therefore unread.
  client.measurements.unshift({...latest!, id: 'new', measuredAt, createdAt: measuredAt, note: 'My knee hurts'});
  await press('Mark as seen');
  expect(await screen.findByText('My knee hurts')).toBeVisible();
  // The first press has only shown the check-in. The second one marks it.
  expect(client.measurements[0]!.readAt).toBeNull();
  await press('Mark as seen');
  await waitFor(() => expect(client.measurements[0]!.readAt).toBeTruthy());
  await waitFor(() => expect(screen.queryByText('Mark as seen')).toBeNull());
});

it('selects the latest check-in until the coach chooses another one', () => {
  // The id doubles as the day of the month after a fixed zero, so only ids from 1 to 9 give valid
  // dates.
  const days = (...ids: number[]) => ({
    clientFragment: {
      measurementHistoryWithPreviousWeight: ids.map(id => ({id: `${id}`, measuredAt: `2026-03-0${id}T09:00:00Z`})),
    } as UseClientProgress_ProfileFragment,
  });
  const {result, rerender} = renderHook(useClientProgress, {initialProps: days()});
  const show = (...ids: number[]) => {
    rerender(days(...ids));
    return result.current.measurement?.id;
  };
  expect(result.current.measurement).toBeUndefined();
  // The latest one is selected although it stands in the middle of the list.
  expect(show(2, 3, 1)).toBe('3');
  expect(show(4, 3, 2, 1)).toBe('4');
  // An unknown id is ignored and doesn't count as a choice.
  act(() => result.current.setMeasurementByPoint({measurementId: '9'}));
  expect(result.current.measurement?.id).toBe('4');
  act(() => result.current.setMeasurementByPoint({measurementId: '1'}));
  // Check-in 1 was chosen, so it stays selected when 5 arrives, and 5 counts as not seen.
  expect(show(5, 4, 3, 2, 1)).toBe('1');
  expect(result.current.hasSeenLatest).toBe(false);
  // The chosen check-in is gone, so the selection falls back to the latest.
  expect(show(4, 3, 2)).toBe('4');
  expect(result.current.hasSeenLatest).toBe(true);
});

// The values come in ascending and the texts in descending order. The steps of 0.05 in the second
// case are finer than the one decimal shown, so only two texts remain. The wide range of the third
// case gets whole numbers: 75.9 becomes 76.
it.each([
  [
    [71.2, 71.8, 72.4],
    ['72.4', '71.8', '71.2'],
  ],
  [
    [72, 72.05, 72.1],
    ['72.1', '72'],
  ],
  [
    [71.4, 75.9, 80.4],
    ['80', '76', '71'],
  ],
])('formats the axis labels %j without duplicates', (labels, texts) => expect(formatLabels(labels)).toEqual(texts));

it('shows a message and no details if there are no check-ins', async () => {
  await open({isEmpty: true});
  expect(await screen.findByText('No measurements')).toBeVisible();
  expect(screen.queryByText('Details')).toBeNull();
});
