import {spawn} from 'node:child_process';
import {dirname, join} from 'node:path';

export const ROOT = join(__dirname, '..');

/** Path of a package's command-line script, to run it with the current Node.js. */
export function command(packageName: string, name = packageName) {
  const manifest = require.resolve(`${packageName}/package.json`);
  const {bin} = require(manifest) as {bin: string | Record<string, string>};
  return join(dirname(manifest), typeof bin === 'string' ? bin : bin[name]!);
}

/** Disables the prompts, telemetry and configuration changes of Expo's commands. */
export const UNATTENDED = {CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1'};

/** Waits until the command has finished, and returns its output. */
export function run(script: string, args: string[], env: Record<string, string | undefined> = {}) {
  const child = spawn(process.execPath, [script, ...args], {
    cwd: ROOT,
    env: {...process.env, ...env},
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  let output = '';
  child.stdout.on('data', part => (output += String(part)));
  child.stderr.on('data', part => (output += String(part)));
  return new Promise<{succeeded: boolean; output: string}>(resolve =>
    child.on('close', (code, signal) => {
      if (signal) output += `\nKilled by the system (${signal}), possibly because it ran out of memory.\n`;
      resolve({succeeded: code === 0, output});
    }),
  );
}

export const seconds = (since: number) => `${Math.round((Date.now() - since) / 1000)} s`;
