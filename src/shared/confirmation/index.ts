export {ConfirmationDialog, type ConfirmationDialogOptions} from './ConfirmationDialog';
export {ConfirmationDialogContext, ConfirmationDialogProvider, useConfirmationDialog} from './ConfirmationDialogProvider';
