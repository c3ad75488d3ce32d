/*
 * Registers the planner's two screens, the task form and the task detail, as a group for the app's
 * stack. The parameter types are merged into React Navigation's global list, so navigate calls
 * elsewhere in the planner are checked against them. In the form's parameters, mode tells a new
 * task from one based on an existing id, and it also picks the header title.
 */
import type {ClientPlannerTaskCategory} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import type {TaskDetails} from './taskDetails';

interface CreateTaskParams {
  mode: 'create';
  category: ClientPlannerTaskCategory;
  title?: string | null;
  details?: TaskDetails;
  /** Defaults to today. */
  selectedDate?: Date;
  /** Runs after the task is saved, before the form closes. */
  onTaskCreated?: () => void;
}

/**
 * Only the id travels here, unlike in create mode, where the caller passes the starting values
 * themselves.
 */
interface ExistingTaskParams {
  mode: 'edit' | 'duplicate';
  clientPlannerTaskId: string;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      PlannerTaskCreateScreen: CreateTaskParams | ExistingTaskParams;
      PlannerTaskDetailScreen: {clientPlannerTaskId: string};
    }
  }
}

/**
 * The import sits inside a function, so the form's module isn't loaded until that function is
 * called.
 */
const getPlannerTaskCreateScreen = lazyScreen(
  async () => (await import('./form/PlannerTaskCreateScreen')).PlannerTaskCreateScreen,
);
const getPlannerTaskDetailScreen = lazyScreen(
  async () => (await import('./detail/PlannerTaskDetailScreen')).PlannerTaskDetailScreen,
);

/**
 * Duplicating uses the create title, since only edit mode has its own. The detail screen's getId
 * tells its entries apart by task, so the details of two tasks don't share one entry.
 */
export function usePlannerScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  return (
    <Stack.Group screenOptions={{presentation: 'card'}}>
      <Stack.Screen
        name="PlannerTaskCreateScreen"
        getComponent={getPlannerTaskCreateScreen}
        options={({route: {params}}) => ({
          title: t(params.mode === 'edit' ? 'edit_task' : 'create_task'),
          headerVariant: 'primary',
        })}
      />
      <Stack.Screen
        name="PlannerTaskDetailScreen"
        getComponent={getPlannerTaskDetailScreen}
        getId={({params}) => params.clientPlannerTaskId}
        options={{title: '', headerVariant: 'secondary'}}
      />
    </Stack.Group>
  );
}
