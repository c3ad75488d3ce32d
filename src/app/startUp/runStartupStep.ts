import {crashReports} from '@/platform/crashReports';

/** How long the start waits for a step that hangs on the phone or the network. */
const STEP_TIMEOUT_MS = 2000;

/**
 * Waits for a step of the start, but not for ever: whether it ended well and in time. A step that is late goes on by itself.
 * Late and failed steps are reported under their name.
 */
export async function runStartupStep(name: string, step: Promise<unknown>, limit = STEP_TIMEOUT_MS) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const outOfTime = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(`Start-up did not wait for: ${name}`)), limit);
  });
  try {
    await Promise.race([step, outOfTime]);
    return true;
  } catch (error) {
    crashReports.captureException(error, {level: 'log', tags: {module: 'usePrepareApp', step: name}});
    return false;
  } finally {
    clearTimeout(timer);
  }
}
