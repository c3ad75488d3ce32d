import type {CDPSession, Locator, Page} from '@playwright/test';

/** A page has settled when it hasn't changed for `QUIET_MS`, or after `LIMIT_MS`, because some animations never end. */
const QUIET_MS = 200;
const LIMIT_MS = 3000;
/** The browser doesn't report shorter events. */
const MIN_DURATION_MS = 16;

/** For each tapped element, the milliseconds until the next frame. */
export type TapTimes = Map<string, number[]>;

export interface Memory {
  megabytes: number;
  elements: number;
}

const settle = (page: Page) =>
  page.evaluate(
    async ([quiet, limit]) => {
      const start = performance.now();
      let changed = start;
      const observer = new MutationObserver(() => {
        changed = performance.now();
      });
      observer.observe(document.body, {childList: true, subtree: true, characterData: true});
      while (performance.now() < Math.min(changed + quiet, start + limit)) {
        await new Promise(resolve => setTimeout(resolve, 20));
      }
      observer.disconnect();
    },
    [QUIET_MS, LIMIT_MS] as const,
  );

/** Records the time between each tap and the next painted frame. */
export const recordTaps = (page: Page) =>
  page.addInitScript(shortest => {
    const noted: number[] = [];
    Object.assign(window, {notedPresses: noted});
    new PerformanceObserver(list => {
      for (const entry of list.getEntries() as (PerformanceEntry & {interactionId: number})[]) {
        if (entry.interactionId) noted.push(entry.duration);
      }
    }).observe({type: 'event', durationThreshold: shortest} as PerformanceObserverInit);
  }, MIN_DURATION_MS);

const takeRecorded = (page: Page) =>
  page.evaluate(() => (window as unknown as {notedPresses: number[]}).notedPresses.splice(0));

/** Not `click()`, which does additional work that would be measured too. */
async function pressAt(page: Page, {x, y}: {x: number; y: number}) {
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.up();
}

/** Measures taps on an empty part of the login screen, as a baseline for this computer. */
export async function measureIdleTap(page: Page) {
  for (let count = 0; count < 15; count++) {
    await pressAt(page, {x: 100 + count, y: 660});
    await settle(page);
  }
  const waited = (await takeRecorded(page)).sort((a, b) => a - b);
  return waited[Math.floor(waited.length / 2)] ?? MIN_DURATION_MS;
}

/** Runs all flows once, starting and ending at the first tab. */
export async function runFlows(page: Page, flows: string[][], presses: TapTimes, onFlowDone?: (flow: string) => void) {
  const press = async (name: string, target: Locator) => {
    // Doesn't click: waits until the element is enabled, and scrolls to it.
    await target.click({trial: true, timeout: 15_000});
    const {x, y, width, height} = (await target.boundingBox())!;
    await pressAt(page, {x: x + width / 2, y: y + height / 2});
    await settle(page);
    const waited = Math.max(MIN_DURATION_MS, ...(await takeRecorded(page)));
    presses.set(name, [...(presses.get(name) ?? []), waited]);
  };

  const bar = page.getByRole('tablist').last().getByRole('tab');
  // Without the number of unread items
  const tabs = (await bar.allTextContents()).map(text => text.replace(/\d+\+?$/, ''));
  const pressTab = (name: string) => press(name, bar.filter({hasText: name}));
  /** Tabs within a screen, which don't need to be closed. */
  const innerTabs = new Set<string>();
  const pressRow = async (flow: string[]) => {
    const name = flow.at(-1);
    // The button with this label, or the text itself in rows that also have a checkbox.
    const rows = page.getByRole('button', {name}).or(page.getByRole('tab', {name})).or(page.getByText(name!));
    const row = rows.filter({visible: true}).first();
    if ((await row.getAttribute('role')) === 'tab') innerTabs.add(flow.join(' › '));
    await press(flow.join(' › '), row);
  };
  const goBack = async (from: string[]) => {
    if (innerTabs.has(from.join(' › '))) return;
    const ways = page.getByRole('button', {name: /^(back|close)$/i}).filter({visible: true});
    await press(`back from ${from.join(' › ')}`, ways.last());
  };

  await settle(page);
  for (const tab of tabs.slice(1)) await pressTab(tab);
  let at = tabs.slice(-1);
  for (const flow of [...flows, tabs.slice(0, 1)]) {
    const firstDifference = flow.findIndex((name, index) => name !== at[index]);
    const shared = firstDifference < 0 ? flow.length : firstDifference;
    for (; at.length > Math.max(1, shared); at = at.slice(0, -1)) await goBack(at);
    if (shared === 0) await pressTab(flow[0]!);
    for (let length = Math.max(1, shared) + 1; length <= flow.length; length++) await pressRow(flow.slice(0, length));
    at = flow;
    onFlowDone?.(flow.join(' › '));
  }
}

/** `nodes` contains one number for each field of each node. */
interface HeapSnapshot {
  snapshot: {meta: {node_fields: string[]; node_types: [string[], ...unknown[]]}};
  nodes: number[];
}

/** Memory after garbage collection, without compiled code, which grows by some megabytes during use. */
export async function measureMemory(session: CDPSession): Promise<Memory> {
  await session.send('HeapProfiler.collectGarbage');
  const parts: string[] = [];
  const collect = ({chunk}: {chunk: string}) => void parts.push(chunk);
  session.on('HeapProfiler.addHeapSnapshotChunk', collect);
  await session.send('HeapProfiler.takeHeapSnapshot', {reportProgress: false});
  session.off('HeapProfiler.addHeapSnapshotChunk', collect);
  const {snapshot, nodes} = JSON.parse(parts.join('')) as HeapSnapshot;
  const {node_fields: fields, node_types: types} = snapshot.meta;
  const [type, size] = [fields.indexOf('type'), fields.indexOf('self_size')];
  const code = types[0].indexOf('code');
  let bytes = 0;
  for (let at = 0; at < nodes.length; at += fields.length) if (nodes[at + type] !== code) bytes += nodes[at + size]!;
  const {nodes: elements} = await session.send('Memory.getDOMCounters');
  return {megabytes: bytes / 1024 ** 2, elements};
}
