/*
 * Imports the widget's module dynamically, in the loader passed to `lazyWidget`.
 */
import {lazyWidget} from '@/shared/widgets';

export const UpsellingWidget = lazyWidget(async () => (await import('./membership/UpsellingWidget')).UpsellingWidget);
