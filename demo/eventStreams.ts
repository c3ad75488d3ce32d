const encoder = new TextEncoder();
const format = (event: string, data: unknown, id?: string) =>
  encoder.encode(`${id ? `id: ${id}\n` : ''}event: ${event}\ndata: ${JSON.stringify(data)}\n\n`);

/** Server-sent events: the chat of live sessions, and push notifications for browsers. */
export function createEventStreams() {
  /** Open connections, each with the id of its live session or its push token */
  const topics = new Map<ReadableStreamDefaultController, string>();
  /** The account's id for each push token */
  const devices = new Map<string, string>();

  function open(topic: string, event: string, id?: string) {
    let own: ReadableStreamDefaultController;
    const stream = new ReadableStream({
      start(controller) {
        own = controller;
        topics.set(own, topic);
        own.enqueue(format(event, {}, id));
      },
      cancel: () => void topics.delete(own),
    });
    return new Response(stream, {headers: {'content-type': 'text/event-stream', 'cache-control': 'no-cache'}});
  }

  function send(topic: string, event: string, data: unknown, id?: string) {
    for (const [connection, followed] of topics) if (followed === topic) connection.enqueue(format(event, data, id));
  }

  return {
    openChat: (sessionId: string) => open(sessionId, 'streamReady'),
    sendChatMessage: (sessionId: string, message: object) => send(sessionId, 'newLiveSessionMessage', message),

    registerDevice(token: string, accountId: string) {
      devices.set(token, accountId);
      send(token, 'registered', {}, accountId);
    },
    /**
     * `lastEventId` is the account's id from the registration. Browsers send it when they reconnect, which registers the device again
     * after a restart of the backend.
     */
    openDevice(token: string, lastEventId: string | null) {
      const accountId = devices.get(token) ?? lastEventId;
      if (accountId) devices.set(token, accountId);
      return open(token, 'connected', accountId ?? undefined);
    },
    /** Sends a push notification to all devices of these accounts. */
    notify(accountIds: readonly (string | null | undefined)[], data: object) {
      for (const [token, accountId] of devices) if (accountIds.includes(accountId)) send(token, 'notification', data);
    },
  };
}
