import {loadOnDemand} from '@/shared/navigation';

/** How a client is doing: the first tab of the client's screen. */
export const ClientProgress = loadOnDemand(async () => (await import('./ClientProgress')).ClientProgress);
