import {lazyComponent} from '@/shared/navigation';

/** How a client is doing: the first tab of the client's screen. */
export const ClientProgress = lazyComponent(async () => (await import('./ClientProgress')).ClientProgress);
