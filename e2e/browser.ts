import {existsSync} from 'node:fs';

const isLinuxPc = process.platform === 'linux' && process.arch === 'x64';
const SYSTEM_LIBRARIES = ['/usr/lib/x86_64-linux-gnu', '/usr/lib64', '/usr/lib', '/lib/x86_64-linux-gnu'];

/** The browser: the one that CHROME_PATH names, else the one from the npm package (Linux only), else an installed Chrome. */
export async function browser() {
  if (process.env.CHROME_PATH) return {executablePath: process.env.CHROME_PATH};
  if (!isLinuxPc) return {channel: 'chrome'};
  // A bare machine lacks libraries that every browser needs. The package holds them, but unpacks them only where it believes
  // to run as a cloud function.
  if (!SYSTEM_LIBRARIES.some(folder => existsSync(`${folder}/libnss3.so`)))
    process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs22.x';
  const {default: chromium} = await import('@sparticuz/chromium');
  return {
    executablePath: await chromium.executablePath(),
    args: [
      '--no-zygote',
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  };
}
