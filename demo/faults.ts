/** Makes an operation or a URL fail or respond slowly, to test error handling. */
export interface Fault {
  /** An operation name, the end of a path such as "/login/password", a folder such as "/uploads/", or "*" for everything. */
  match: string;
  /** Milliseconds before the response */
  delay?: number;
  /** HTTP status of the response. 0 breaks the connection. The app retries queries for some seconds before they fail. */
  status?: number;
  /** Message of a GraphQL error. */
  message?: string;
  /** The GraphQL error's code, such as RATE_LIMITED */
  code?: string;
  /** Only fails this field: a name such as "clients", or the end of a path. A number selects one row: "posts.2.comments". */
  field?: string;
  /** Number of requests to fail. Default: all. */
  times?: number;
}

function matchesName(name: string, match: string) {
  if (match === '*' || match === name) return true;
  return match.startsWith('/') && (match.endsWith('/') ? name.includes(match) : name.endsWith(match));
}

/** Whether a path in the response matches the `field` of a fault. */
export function matchesField(responsePath: readonly (string | number)[], field: string) {
  const endsWithField = (path: readonly (string | number)[]) => `.${path.join('.')}`.endsWith(`.${field}`);
  return (
    typeof responsePath.at(-1) === 'string' &&
    (endsWithField(responsePath) || endsWithField(responsePath.filter(part => typeof part === 'string')))
  );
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
    /** Returns the first fault that matches one of the names, and counts it as used. */
    take(...names: string[]) {
      const fault = faults.find(({match}) => names.some(name => matchesName(name, match)));
      if (fault?.times !== undefined && --fault.times <= 0) faults.splice(faults.indexOf(fault), 1);
      return fault;
    },
  };
}

export type Faults = ReturnType<typeof createFaults>;

export const wait = (milliseconds = 0) =>
  new Promise<void>(resolve => (milliseconds ? setTimeout(resolve, milliseconds) : resolve()));
