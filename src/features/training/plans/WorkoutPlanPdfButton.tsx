/*
 * Renders the download button and gives `usePlanPdf` two callbacks: one asks the server to
 * generate the PDF, the other looks up its URL. A press reports an analytics event and then calls
 * `openPdf` with the URL known so far, and the button shows its loading state while `isCreating`
 * is set.
 */
import {useApolloClient} from '@apollo/client/react';

import {
  ClientPageRegenerateWorkoutPlanPdfsDocument,
  WorkoutPlanPdfDocument,
} from '@/api/operations/training/WorkoutPlans.generated';
import {PdfStatus} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {usePlanPdf} from '@/shared/plan-pdf';
import {IconButton} from '@/ui';

interface WorkoutPlanPdfButtonProps {
  /** The URL of the PDF, if it already exists. */
  uri?: string | null;
  planId: string;
  /** The plan's name, once it has loaded. */
  name?: string | null;
}

/** Opens the plan as a PDF, which the server creates first if necessary. */
export function WorkoutPlanPdfButton({uri, planId, name}: WorkoutPlanPdfButtonProps) {
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {openPdf, isCreating} = usePlanPdf({
    title: name ? `${name}.pdf` : 'PDF',
    module: 'WorkoutPlanPdfButton',
    create: async () => {
      const {data} = await client.mutate({
        mutation: ClientPageRegenerateWorkoutPlanPdfsDocument,
        variables: {ids: [planId]},
      });
      // The mutation can complete and still report a refusal, so a missing or false `success` has
      // to be turned into an error.
      if (!data?.workoutPlanRegeneratePdfs?.success) throw new Error('The server refused to create the PDF');
    },
    // Reads from the network, since a cached answer from before the PDF was created would still
    // lack its path. GraphQL errors reject the query.
    findUrl: async () => {
      const {data} = await client.query({
        query: WorkoutPlanPdfDocument,
        variables: {planId},
        fetchPolicy: 'network-only',
        errorPolicy: 'none',
      });
      const {latestPdf, pdfStatus} = data?.plan ?? {};
      if (latestPdf?.publicPath) return latestPdf.publicPath;
      // A PDF entry without a path counts as a failure, just like the failed status. With neither,
      // the result is `undefined`: no URL yet, but no error.
      if (latestPdf || pdfStatus === PdfStatus.Failed) throw new Error('The server failed to create the PDF');
      return undefined;
    },
  });
  const press = () => {
    trackEvent({
      feature: 'WorkoutPlan',
      action: uri ? 'PDFPlanOpened' : 'PDFDownloaded',
      pageOrScreen: 'WorkoutTrackerScreen',
    });
    void openPdf(uri);
  };
  return (
    <IconButton variant="contained" icon="DownloadIcon" mr="$8" aria-label="PDF" loading={isCreating} onPress={press} />
  );
}
