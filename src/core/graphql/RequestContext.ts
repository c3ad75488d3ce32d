import type {DefaultContext} from '@apollo/client';

/**
 * The context of a request, with the keys that our links read. Apollo's own type allows any key, so a misspelled one passes the type
 * check. Use this with `satisfies`.
 */
export type RequestContext = {[Key in keyof DefaultContext as string extends Key ? never : Key]: DefaultContext[Key]};
