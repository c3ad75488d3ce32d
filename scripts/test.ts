/*
 * Runs the project's checks as separate processes and adds their results to one shared total,
 * which decides the exit code. The generated types come first and alone; the other checks then run
 * side by side, except that the end-to-end tests wait for the browser build. Test runners write
 * JSON reports, which are read for the counts once their process has ended.
 */
import {rmSync} from 'node:fs';
import {mkdir, readFile} from 'node:fs/promises';
import {join} from 'node:path';

import {buildForBrowser} from './build';
import {command, ROOT, run, seconds} from './run';

interface Count {
  passed: number;
  failed: number;
  /** How many of the passed tests needed a retry */
  retried?: number;
}

const reports = join(ROOT, '.build/reports');
const tsc = command('typescript7', 'tsc');
const total: Count = {passed: 0, failed: 0};

/**
 * Gives null if the file can't be read, for example because the runner stopped before writing it.
 * Malformed JSON still rejects, because the second handler covers only the reading.
 */
async function readReport<Report>(name: string) {
  return readFile(join(reports, name), 'utf8').then(
    text => JSON.parse(text) as Report,
    () => null,
  );
}

/** Runs a check. Prints its output only if it fails. */
async function check(
  title: string,
  script: string,
  args: string[],
  count?: () => Promise<Count>,
  env?: Record<string, string>,
) {
  const start = Date.now();
  // A failing command resolves too, with `succeeded` false, so it doesn't cut short the checks
  // that run beside it.
  const {succeeded, output} = await run(script, args, env);
  const {passed, failed, retried} = (await count?.()) ?? {passed: 0, failed: 0};
  total.passed += passed;
  // Count a failed check without failed tests as one failure.
  total.failed += succeeded ? failed : Math.max(failed, 1);
  // Zeros are falsy and drop out below: 12 passed, 2 retried and 0 failed gives "12 passed, 2 of
  // them after a retry".
  const counts = [`${passed} passed`, retried && `${retried} of them after a retry`, failed && `${failed} failed`];
  const result = count ? `: ${counts.filter(Boolean).join(', ')}` : '';
  console.log(`${succeeded ? '✓' : '✗'} ${title}${result} (${seconds(start)})`);
  if (!succeeded) console.log(output);
}

/**
 * A suite that crashes while loading has no failed tests of its own, so it is added as one
 * failure.
 */
async function countJest() {
  const report = await readReport<{numPassedTests: number; numFailedTests: number; numRuntimeErrorTestSuites: number}>(
    'jest.json',
  );
  return {
    passed: report?.numPassedTests ?? 0,
    failed: (report?.numFailedTests ?? 0) + (report?.numRuntimeErrorTestSuites ?? 0),
  };
}

async function countE2ETests() {
  const report = await readReport<{stats: Record<'expected' | 'unexpected' | 'flaky', number>}>('e2e.json');
  const {expected = 0, unexpected = 0, flaky = 0} = report?.stats ?? {};
  // Flaky tests passed in the end: 40 expected, 2 flaky and 1 unexpected give 42 passed, 1 failed
  // and 2 retried.
  return {passed: expected + flaky, failed: unexpected, retried: flaky};
}

async function test() {
  // Without this, a runner that stops early would be counted by the report of an earlier run.
  rmSync(reports, {recursive: true, force: true});
  await mkdir(reports, {recursive: true});
  await check('Generated types', command('tsx'), ['scripts/generate.ts']);

  const runE2ETests = () =>
    check(
      'End-to-end tests',
      command('@playwright/test', 'playwright'),
      ['test', '--reporter=list,json'],
      countE2ETests,
      {PLAYWRIGHT_JSON_OUTPUT_FILE: join(reports, 'e2e.json')},
    );
  // The end-to-end tests repeat a failed build and report its error.
  const build = buildForBrowser().catch(() => undefined);
  await Promise.all([
    check('Types for phones', tsc, ['--noEmit']),
    check('Types for the browser', tsc, ['--noEmit', '--project', 'tsconfig.web.json']),
    check('Lint', command('oxlint'), ['--type-aware']),
    check('Format', command('prettier'), ['--check', '--log-level=warn', '.']),
    check(
      'Unit and screen tests',
      command('jest'),
      ['--ci', '--json', `--outputFile=${join(reports, 'jest.json')}`],
      countJest,
    ),
    build.then(runE2ETests),
  ]);
}

test()
  .catch((error: unknown) => {
    console.error(error);
    total.failed++;
  })
  .finally(() => {
    console.log(`${total.passed} passed, ${total.failed} failed`);
    process.exitCode = total.failed > 0 ? 1 : 0;
  });
