export {ConfirmationDialog, type ConfirmationDialogOptions} from './ConfirmationDialog';
export {ConfirmationDialogProvider, useConfirmationDialog} from './ConfirmationDialogProvider';
