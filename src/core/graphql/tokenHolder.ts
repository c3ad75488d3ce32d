/** The login token in memory: every request takes it from here before it asks the secure store. */
export const tokenWrapper: {token: string | null} = {token: null};

/** Whether somebody is signed in, for code outside the component tree. The start-up gate keeps it current. */
export const isAuthenticatedRef = {contents: false};
