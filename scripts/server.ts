import {createReadStream, statSync} from 'node:fs';
import {createServer, type IncomingMessage, request as sendRequest, type ServerResponse} from 'node:http';
import {type AddressInfo, connect} from 'node:net';
import {extname, join, normalize} from 'node:path';
import {Readable} from 'node:stream';

import {type DemoBackend, isBackendPath} from '../demo/backend';

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.lottie': 'application/zip',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
  '.webp': 'image/webp',
};

/** The path of an address. Not by `URL`, which throws at "//". */
const pathOf = ({url = '/'}: IncomingMessage) => url.split('?')[0]!;

async function answerFromBackend(backend: DemoBackend, incoming: IncomingMessage, outgoing: ServerResponse) {
  const {method = 'GET', headers, url = '/'} = incoming;
  const body: Buffer[] = [];
  for await (const part of incoming) body.push(part as Buffer);
  const request = new Request(`http://${headers.host ?? 'localhost'}${url}`, {
    method,
    headers: Object.entries(headers).flatMap(([name, value]): [string, string][] =>
      typeof value === 'string' ? [[name, value]] : [],
    ),
    body: method === 'GET' || method === 'HEAD' ? undefined : Buffer.concat(body),
  });
  const response = await backend.fetch(request);
  outgoing.writeHead(response.status, Object.fromEntries(response.headers));
  if (!response.body) return outgoing.end();
  const stream = Readable.fromWeb(response.body as Parameters<typeof Readable.fromWeb>[0]);
  outgoing.on('close', () => stream.destroy());
  stream.on('error', () => outgoing.destroy());
  stream.pipe(outgoing);
}

/** The file that an address names. Every address without an ending is a screen of the app. */
function findFile(folder: string, path: string) {
  try {
    const file = join(folder, normalize(`/${decodeURIComponent(path)}`));
    if (statSync(file).isFile()) return file;
  } catch {
    // There is none, or the address can't be read.
  }
  return extname(path) ? undefined : join(folder, 'index.html');
}

function sendFile(folder: string, incoming: IncomingMessage, outgoing: ServerResponse) {
  const file = findFile(folder, pathOf(incoming));
  if (!file) return outgoing.writeHead(404).end('Not found');
  // The build names these by their content.
  const isHashed = /^\/(_expo\/static|assets)\//.test(file.slice(folder.length));
  outgoing.writeHead(200, {
    'content-type': TYPES[extname(file)] ?? 'application/octet-stream',
    'content-length': statSync(file).size,
    'cache-control': isHashed ? 'public, max-age=31536000, immutable' : 'no-cache',
  });
  return createReadStream(file).pipe(outgoing);
}

interface Options {
  backend: DemoBackend;
  /** 0 takes any free one. */
  port: number;
  /** Who can reach it: this machine alone, unless it says otherwise. */
  host?: string;
  /** The built app */
  folder?: string;
  /** The port of a development server that answers in place of a built app */
  devPort?: number;
}

/** Serves the app and the demo backend at one address. */
export async function startServer({backend, port, host = '127.0.0.1', folder, devPort}: Options) {
  const toDevServer = ({method, url, headers}: IncomingMessage) => ({
    host: 'localhost',
    port: devPort,
    method,
    path: url,
    headers: {
      ...headers,
      host: `localhost:${devPort}`,
      // The app's own pages may ask the development server; what others may it decides itself.
      ...(headers.origin === `http://${headers.host}` ? {origin: `http://localhost:${devPort}`} : {}),
    },
  });

  const server = createServer((incoming, outgoing) => {
    if (isBackendPath(pathOf(incoming))) {
      answerFromBackend(backend, incoming, outgoing).catch((error: unknown) => {
        // A fault that breaks the connection is meant; anything else is a mistake in the backend.
        if (!(error instanceof TypeError && error.message === 'Network request failed')) console.error(error);
        outgoing.destroy();
      });
    } else if (folder) sendFile(folder, incoming, outgoing);
    else {
      const forwarded = sendRequest(toDevServer(incoming), answer => {
        outgoing.writeHead(answer.statusCode ?? 502, answer.headers);
        answer.pipe(outgoing);
      });
      forwarded.on('error', () =>
        outgoing.headersSent
          ? outgoing.destroy()
          : outgoing.writeHead(502).end('The development server is not ready yet. Reload in a moment.'),
      );
      incoming.pipe(forwarded);
    }
  });

  // Live reload comes through a web socket.
  server.on('upgrade', (incoming, socket, head: Buffer) => {
    if (!devPort) return socket.destroy();
    const {headers, path} = toDevServer(incoming);
    const target = connect(devPort, 'localhost', () => {
      const lines = Object.entries(headers).flatMap(([name, value]) =>
        [value ?? []].flat().map(one => `${name}: ${one}`),
      );
      target.write(`GET ${path} HTTP/1.1\r\n${lines.join('\r\n')}\r\n\r\n`);
      target.write(head);
      target.pipe(socket).pipe(target);
    });
    target.on('error', () => socket.destroy());
    socket.on('error', () => target.destroy());
  });

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    stop() {
      server.close();
      server.closeAllConnections();
    },
  };
}
