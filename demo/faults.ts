/** Makes an operation or an address fail or be slow, so that error paths can be tried out and tested. */
export interface Fault {
  /** An operation's name, the end of an address such as "/login/password", a folder such as "/uploads/", or "*" for everything. */
  match: string;
  /** Milliseconds before the answer */
  delay?: number;
  /** Answers the whole request with this HTTP status; 0 breaks the connection. Queries try again for some seconds before they fail. */
  status?: number;
  /** Answers the operation with a GraphQL error. */
  message?: string;
  /** The GraphQL error's code, such as RATE_LIMITED */
  code?: string;
  /**
   * Fails that field alone, and the rest is answered and stored: a name such as "clients", or the end of a path. With numbers it
   * strikes one row: "posts.2.comments".
   */
  field?: string;
  /** How often it strikes; always without a number. */
  times?: number;
}

function isStruck(name: string, match: string) {
  if (match === '*' || match === name) return true;
  return match.startsWith('/') && (match.endsWith('/') ? name.includes(match) : name.endsWith(match));
}

/** Whether a field's place in the answer is the one that a fault names. */
export function isFieldStruck(place: readonly (string | number)[], field: string) {
  const ends = (path: readonly (string | number)[]) => `.${path.join('.')}`.endsWith(`.${field}`);
  return typeof place.at(-1) === 'string' && (ends(place) || ends(place.filter(part => typeof part === 'string')));
}

export function createFaults() {
  const faults: Fault[] = [];
  return {
    list: faults as readonly Fault[],
    add(fault: Fault) {
      faults.push({...fault});
    },
    clear() {
      faults.length = 0;
    },
    /** The first fault that strikes one of these names, used up by one stroke. */
    strike(...names: string[]) {
      const fault = faults.find(({match}) => names.some(name => isStruck(name, match)));
      if (fault?.times !== undefined && --fault.times <= 0) faults.splice(faults.indexOf(fault), 1);
      return fault;
    },
  };
}

export type Faults = ReturnType<typeof createFaults>;

export const wait = (milliseconds = 0) =>
  new Promise<void>(resolve => (milliseconds ? setTimeout(resolve, milliseconds) : resolve()));
