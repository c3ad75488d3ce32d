/*
 * Shares the result of one useGoalCreationForm call with the components below the provider, so
 * they work on the same form and step.
 */
import {createContext, type ReactNode, useContext} from 'react';

import {useGoalCreationForm} from './useGoalCreationForm';

const GoalCreationContext = createContext<ReturnType<typeof useGoalCreationForm> | null>(null);

type GoalCreationProviderProps = Parameters<typeof useGoalCreationForm>[0] & {children: ReactNode};

export function GoalCreationProvider({children, ...options}: GoalCreationProviderProps) {
  return <GoalCreationContext value={useGoalCreationForm(options)}>{children}</GoalCreationContext>;
}

export function useGoalCreationContext() {
  // null means that there's no provider above. The check also removes null from the returned type.
  const context = useContext(GoalCreationContext);
  if (!context) throw new Error('useGoalCreationContext must be used within GoalCreationProvider');
  return context;
}
