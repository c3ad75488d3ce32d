import {lazyComponent} from '@/shared/navigation';

export {useClientNotesScreens} from './screens';

/** What the coach's team has noted on a client: a tab of the client's screen. */
export const ClientNotes = lazyComponent(async () => (await import('./ClientNotes')).ClientNotes);
