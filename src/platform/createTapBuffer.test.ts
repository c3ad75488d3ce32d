/*
 * Checks that each consumer gets a tap exactly once, whether it subscribes before or after the
 * tap.
 */
import {createTapBuffer} from './createTapBuffer';

describe('createTapBuffer', () => {
  it('delivers the latest tap once to every consumer, even if it subscribes later', () => {
    const buffer = createTapBuffer();
    const calls: string[] = [];
    buffer.add({type: 'opened the app'});

    const unsubscribe = buffer.onTapped('links', ({type}) => calls.push(`links ${String(type)}`));
    unsubscribe();
    // "links" has already received the first tap, so this second subscription gets only "next".
    // "streaks" is new and gets both.
    buffer.onTapped('links', ({type}) => calls.push(`links ${String(type)}`));
    buffer.onTapped('streaks', ({type}) => calls.push(`streaks ${String(type)}`));
    buffer.add({type: 'next'});

    expect(calls).toEqual(['links opened the app', 'streaks opened the app', 'links next', 'streaks next']);
  });
});
