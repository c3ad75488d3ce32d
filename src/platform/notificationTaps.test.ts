/*
 * Checks that taps are remembered separately for each consumer name. "links" subscribes twice but
 * gets the first tap once, "streaks" still gets it after subscribing later, and the next tap
 * reaches both.
 */
import {createTapInbox} from './notificationTaps';

describe('createTapInbox', () => {
  it('keeps a tap for each consumer, however late, and gives it once', () => {
    const inbox = createTapInbox();
    const calls: string[] = [];
    inbox.add({type: 'opened the app'});

    const stop = inbox.onTapped('links', ({type}) => calls.push(`links ${String(type)}`));
    stop();
    inbox.onTapped('links', ({type}) => calls.push(`links ${String(type)}`));
    inbox.onTapped('streaks', ({type}) => calls.push(`streaks ${String(type)}`));
    inbox.add({type: 'next'});

    expect(calls).toEqual(['links opened the app', 'streaks opened the app', 'links next', 'streaks next']);
  });
});
