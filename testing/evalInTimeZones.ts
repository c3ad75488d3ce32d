import {execFileSync} from 'node:child_process';

/**
 * Evaluates expressions in different time zones. Uses a new process, because Jest's can't change its time zone. `code` runs first, in
 * `folder`, to load what the expressions need.
 */
export function evalInTimeZones(
  folder: string,
  code: string,
  expressions: readonly (readonly [zone: string, expression: string])[],
) {
  const script = `
    ${code}
    const evaluate = ([zone, expression]) => { process.env.TZ = zone; return eval(expression); };
    console.log(JSON.stringify(${JSON.stringify(expressions)}.map(evaluate)));`;
  const args = ['--require', require.resolve('tsx/cjs'), '--eval', script];
  return JSON.parse(execFileSync(process.execPath, args, {cwd: folder, encoding: 'utf8'})) as unknown[];
}
