import {existsSync} from 'node:fs';

const isLinuxPc = process.platform === 'linux' && process.arch === 'x64';
const SYSTEM_LIBRARIES = ['/usr/lib/x86_64-linux-gnu', '/usr/lib64', '/usr/lib', '/lib/x86_64-linux-gnu'];

/** Uses the browser at CHROME_PATH, or else the one from the npm package on Linux and an installed Chrome elsewhere. */
export async function browser() {
  if (process.env.CHROME_PATH) return {executablePath: process.env.CHROME_PATH};
  if (!isLinuxPc) return {channel: 'chrome'};
  // A minimal Linux lacks libraries that Chrome needs. The package contains them, but only unpacks them if it detects AWS Lambda.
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
