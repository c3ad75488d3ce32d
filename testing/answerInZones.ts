import {execFileSync} from 'node:child_process';

/**
 * What questions in code give where the phone is in another time zone. In a process of its own: this one keeps the zone that it
 * started with. `code` comes first, and loads what the questions need from beside the test.
 */
export function answerInZones(
  folder: string,
  code: string,
  questions: readonly (readonly [zone: string, question: string])[],
) {
  const script = `
    ${code}
    const answer = ([zone, question]) => { process.env.TZ = zone; return eval(question); };
    console.log(JSON.stringify(${JSON.stringify(questions)}.map(answer)));`;
  const args = ['--require', require.resolve('tsx/cjs'), '--eval', script];
  return JSON.parse(execFileSync(process.execPath, args, {cwd: folder, encoding: 'utf8'})) as unknown[];
}
