/*
 * The import sits in a callback, so ClientProgress loads on demand.
 */
import {lazyComponent} from '@/shared/navigation';

export const ClientProgress = lazyComponent(async () => (await import('./ClientProgress')).ClientProgress);
