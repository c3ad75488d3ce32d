import type {CDPSession, Locator, Page} from '@playwright/test';

/** A page has settled when nothing on it has changed for a moment, or after the limit: some things never rest. */
const QUIET_MS = 200;
const LIMIT_MS = 3000;
/** The browser names no presses that were answered sooner. */
const SHORTEST_MS = 16;

/** What was pressed, and how long each time the user waited for the next frame. */
export type Presses = Map<string, number[]>;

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

/** Makes the page note its presses as the user feels them: from the finger on the glass to the next frame that is painted. */
export const watchPresses = (page: Page) =>
  page.addInitScript(shortest => {
    const noted: number[] = [];
    Object.assign(window, {notedPresses: noted});
    new PerformanceObserver(list => {
      for (const entry of list.getEntries() as (PerformanceEntry & {interactionId: number})[]) {
        if (entry.interactionId) noted.push(entry.duration);
      }
    }).observe({type: 'event', durationThreshold: shortest} as PerformanceObserverInit);
  }, SHORTEST_MS);

const takeNoted = (page: Page) =>
  page.evaluate(() => (window as unknown as {notedPresses: number[]}).notedPresses.splice(0));

/** The tool's own click does more than a finger, and its work would count as the app's. */
async function pressAt(page: Page, {x, y}: {x: number; y: number}) {
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.up();
}

/** How long a press takes on the login screen's empty part, where nothing has to be done for it: what this machine needs today. */
export async function pressNothing(page: Page) {
  for (let count = 0; count < 15; count++) {
    await pressAt(page, {x: 100 + count, y: 660});
    await settle(page);
  }
  const waited = (await takeNoted(page)).sort((a, b) => a - b);
  return waited[Math.floor(waited.length / 2)] ?? SHORTEST_MS;
}

/** Walks all roads once, from the first tab and back to it. `onWalked` hears of each. */
export async function walk(page: Page, roads: string[][], presses: Presses, onWalked?: (road: string) => void) {
  const press = async (name: string, target: Locator) => {
    // Only waits until it can be pressed, and brings it into sight.
    await target.click({trial: true, timeout: 15_000});
    const {x, y, width, height} = (await target.boundingBox())!;
    await pressAt(page, {x: x + width / 2, y: y + height / 2});
    await settle(page);
    const waited = Math.max(SHORTEST_MS, ...(await takeNoted(page)));
    presses.set(name, [...(presses.get(name) ?? []), waited]);
  };

  const bar = page.getByRole('tablist').last().getByRole('tab');
  // Without the number of what is new there
  const tabs = (await bar.allTextContents()).map(text => text.replace(/\d+\+?$/, ''));
  const pressTab = (name: string) => press(name, bar.filter({hasText: name}));
  /** Those that change the page within a screen: there is no way back from them. */
  const pills = new Set<string>();
  const pressRow = async (road: string[]) => {
    const name = road.at(-1);
    // Around the words, or the words themselves in a row with a tick box of its own.
    const rows = page.getByRole('button', {name}).or(page.getByRole('tab', {name})).or(page.getByText(name!));
    const row = rows.filter({visible: true}).first();
    if ((await row.getAttribute('role')) === 'tab') pills.add(road.join(' › '));
    await press(road.join(' › '), row);
  };
  const goBack = async (from: string[]) => {
    if (pills.has(from.join(' › '))) return;
    const ways = page.getByRole('button', {name: /^(back|close)$/i}).filter({visible: true});
    await press(`back from ${from.join(' › ')}`, ways.last());
  };

  await settle(page);
  for (const tab of tabs.slice(1)) await pressTab(tab);
  let at = tabs.slice(-1);
  for (const road of [...roads, tabs.slice(0, 1)]) {
    const fork = road.findIndex((name, index) => name !== at[index]);
    const shared = fork < 0 ? road.length : fork;
    for (; at.length > Math.max(1, shared); at = at.slice(0, -1)) await goBack(at);
    if (shared === 0) await pressTab(road[0]!);
    for (let length = Math.max(1, shared) + 1; length <= road.length; length++) await pressRow(road.slice(0, length));
    at = road;
    onWalked?.(road.join(' › '));
  }
}

/** What a heap snapshot says of its nodes: for each as many numbers as it has fields. */
interface HeapSnapshot {
  snapshot: {meta: {node_fields: string[]; node_types: [string[], ...unknown[]]}};
  nodes: number[];
}

/**
 * What the page holds once everything that it has let go of is gone, without the code that the browser compiles as it is used:
 * that alone grows by some megabytes.
 */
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
