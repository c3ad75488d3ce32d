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

/** Not `new URL()`, which throws for "//". */
const pathOf = ({url = '/'}: IncomingMessage) => url.split('?')[0]!;

async function forwardToBackend(backend: Options['backend'], incoming: IncomingMessage, outgoing: ServerResponse) {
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

/** Returns the app's index.html for paths without a file extension, because they are screens. */
function findFile(folder: string, path: string) {
  try {
    const file = join(folder, normalize(`/${decodeURIComponent(path)}`));
    if (statSync(file).isFile()) return file;
  } catch {
    // The file doesn't exist, or the URL is malformed.
  }
  return extname(path) ? undefined : join(folder, 'index.html');
}

function sendFile(folder: string, incoming: IncomingMessage, outgoing: ServerResponse) {
  const file = findFile(folder, pathOf(incoming));
  if (!file) return outgoing.writeHead(404).end('Not found');
  // File names in these folders contain a content hash.
  const isHashed = /^\/(_expo\/static|assets)\//.test(file.slice(folder.length));
  outgoing.writeHead(200, {
    'content-type': TYPES[extname(file)] ?? 'application/octet-stream',
    'content-length': statSync(file).size,
    'cache-control': isHashed ? 'public, max-age=31536000, immutable' : 'no-cache',
  });
  return createReadStream(file).pipe(outgoing);
}

interface Options {
  backend: Pick<DemoBackend, 'fetch'>;
  /** 0 selects a free port. */
  port: number;
  /** Default: only accessible from this computer. */
  host?: string;
  /** Folder of the built app */
  folder?: string;
  /** Port of the development server, if there is no built app */
  devPort?: number;
}

/** Serves the app and the demo backend on the same port. */
export async function startServer({backend, port, host = '127.0.0.1', folder, devPort}: Options) {
  const toDevServer = ({method, url, headers}: IncomingMessage) => ({
    host: 'localhost',
    port: devPort,
    method,
    path: url,
    headers: {
      ...headers,
      host: `localhost:${devPort}`,
      // Make requests from the app same-origin for the development server. It decides about all others.
      ...(headers.origin === `http://${headers.host}` ? {origin: `http://localhost:${devPort}`} : {}),
    },
  });

  const server = createServer((incoming, outgoing) => {
    if (isBackendPath(pathOf(incoming))) {
      forwardToBackend(backend, incoming, outgoing).catch((error: unknown) => {
        // Don't log connections that were broken by a fault.
        if (!(error instanceof TypeError && error.message === 'Network request failed')) console.error(error);
        outgoing.destroy();
      });
    } else if (folder) sendFile(folder, incoming, outgoing);
    else {
      const forwarded = sendRequest(toDevServer(incoming), response => {
        outgoing.writeHead(response.statusCode ?? 502, response.headers);
        response.pipe(outgoing);
      });
      forwarded.on('error', () =>
        outgoing.headersSent
          ? outgoing.destroy()
          : outgoing.writeHead(502).end('The development server is not ready yet. Reload in a moment.'),
      );
      incoming.pipe(forwarded);
    }
  });

  // Live reload uses a WebSocket.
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
    /** Doesn't include WebSockets. */
    closeConnections: () => server.closeAllConnections(),
    stop() {
      server.close();
      server.closeAllConnections();
    },
  };
}
