/*
 * Exports the note list through a dynamic import, the screens hook directly.
 */
import {lazyComponent} from '@/shared/navigation';

export {useClientNotesScreens} from './screens';

export const ClientNotes = lazyComponent(async () => (await import('./ClientNotes')).ClientNotes);
