import {crashReports} from '@/platform/crashReports';

const STEP_TIMEOUT_MS = 2000;

/**
 * Keeps a slow step from blocking the app's start. Resolves with false if the step fails or takes too long, and reports it. A
 * slow step continues in the background.
 */
export async function runStartupStep(name: string, step: Promise<unknown>, limit = STEP_TIMEOUT_MS) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(`Startup step timed out: ${name}`)), limit);
  });
  try {
    await Promise.race([step, timeout]);
    return true;
  } catch (error) {
    crashReports.captureException(error, {level: 'log', tags: {module: 'usePrepareApp', step: name}});
    return false;
  } finally {
    clearTimeout(timer);
  }
}
