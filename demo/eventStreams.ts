type Send = (event: string, data: unknown, id?: string) => void;

const encoder = new TextEncoder();

/** A response with server-sent events. `connect` returns a function that is called when the connection closes. */
export function streamEvents(connect: (send: Send) => () => void) {
  let disconnect: () => void;
  const stream = new ReadableStream({
    start(controller) {
      disconnect = connect((event, data, id) => {
        const text = `${id ? `id: ${id}\n` : ''}event: ${event}\ndata: ${JSON.stringify(data)}\n\n`;
        controller.enqueue(encoder.encode(text));
      });
    },
    cancel: () => disconnect(),
  });
  return new Response(stream, {headers: {'content-type': 'text/event-stream', 'cache-control': 'no-cache'}});
}

/** Sends push notifications to browsers. */
export function createPushService() {
  /** Open connections, each with its push token */
  const connections = new Map<Send, string>();
  /** The account's id for each push token */
  const devices = new Map<string, string>();

  function send(token: string, ...event: Parameters<Send>) {
    for (const [sendTo, connected] of connections) if (connected === token) sendTo(...event);
  }

  return {
    register(token: string, accountId: string) {
      devices.set(token, accountId);
      send(token, 'registered', {}, accountId);
    },
    /**
     * `lastEventId` is the account's id from the registration. Browsers send it when they reconnect, which registers the device again
     * after a restart of the backend.
     */
    connect(token: string, lastEventId: string | null) {
      const accountId = devices.get(token) ?? lastEventId;
      if (accountId) devices.set(token, accountId);
      return streamEvents(sendTo => {
        connections.set(sendTo, token);
        sendTo('connected', {}, accountId ?? undefined);
        return () => void connections.delete(sendTo);
      });
    },
    /** Sends a notification to all devices of these accounts. */
    notify(accountIds: readonly (string | null | undefined)[], data: object) {
      for (const [token, accountId] of devices) if (accountIds.includes(accountId)) send(token, 'notification', data);
    },
  };
}
