/** Gives what runs one step after the other: each begins when the one before it has ended, well or not. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <Answer>(step: () => Promise<Answer>): Promise<Answer> => {
    const turn = last.then(step, step);
    last = turn;
    return turn;
  };
}
