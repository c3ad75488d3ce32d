import {useMutation} from '@apollo/client/react';

import {UseDisableGuidedTourPrompt_ProfileUpdateSettingsDocument as UpdateDocument} from '@/api/operations/training/TrainingSettings.generated';

const settings = {trainingTrackerSettings: {promptForGuidedTour: false}};

/** Fire and forget: if it fails, the tour is offered once more. */
export function useDisableGuidedTourPrompt() {
  const [update] = useMutation(UpdateDocument, {variables: {settings}, context: {canRetry: true}});
  return {disableGuidedTourPrompt: () => update().catch(() => undefined)};
}
