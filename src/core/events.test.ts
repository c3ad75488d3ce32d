/*
 * Tests what happens to event handlers that are added or removed while an event is being emitted,
 * and to a handler that is registered twice.
 */
import {createEvents} from './events';

describe('createEvents', () => {
  it('emit calls only the handlers that were registered when it started', () => {
    const calls: string[] = [];
    const emitter = createEvents<{show: (text: string) => void}>();
    const remove = emitter.on('show', text => {
      calls.push(`first ${text}`);
      remove();
      emitter.on('show', again => calls.push(`late ${again}`));
    });
    emitter.on('show', text => calls.push(`second ${text}`));

    // During 'a', the first handler removes itself and adds a late one. The running loop still
    // walks the old list, so the late handler first hears 'b'.
    emitter.emit('show', 'a');
    emitter.emit('show', 'b');

    expect(calls).toEqual(['first a', 'second a', 'second b', 'late b']);
  });

  it('unsubscribing removes all registrations of the same handler', () => {
    const handler = jest.fn();
    const emitter = createEvents<{log: () => void}>();
    emitter.on('log', handler);
    // Registered twice, the handler runs twice on the first emit. One `remove` drops both
    // registrations, so the count stays at 2.
    const remove = emitter.on('log', handler);
    emitter.emit('log');
    remove();
    emitter.emit('log');
    expect(handler).toHaveBeenCalledTimes(2);
  });
});
