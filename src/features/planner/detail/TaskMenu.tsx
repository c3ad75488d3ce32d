/*
 * Lists the actions that `useTaskActions` returns for a task in an action sheet, where destructive
 * ones get an icon in the error colour.
 */
import {ActionSheet} from '@/shared/action-sheet';
import {Icon} from '@/ui';

import {type TaskActionsOptions, useTaskActions} from '../useTaskActions';

interface TaskMenuProps extends TaskActionsOptions {
  show: boolean;
  onClose: () => void;
}

/** What can be done with the task that the screen shows. */
export function TaskMenu({show, onClose, ...options}: TaskMenuProps) {
  const actions = useTaskActions(options);
  return (
    <ActionSheet show={show} onClose={onClose}>
      {actions.map(({icon, label, onPress, isDestructive}) => (
        <ActionSheet.Item
          key={icon}
          icon={<Icon name={icon} size={20} color={isDestructive ? '$textError' : undefined} />}
          label={label}
          onPress={() => {
            // Asks the parent to close the sheet before the action runs, whatever the action then
            // does.
            onClose();
            onPress();
          }}
        />
      ))}
    </ActionSheet>
  );
}
