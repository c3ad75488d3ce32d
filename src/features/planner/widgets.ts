import {lazyWidget} from '@/shared/widgets';

export const TodoWidget = lazyWidget(async () => (await import('./todo/TodoWidget')).TodoWidget, {height: 112});
