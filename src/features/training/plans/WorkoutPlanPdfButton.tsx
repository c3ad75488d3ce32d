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
  /** Of the PDF, when there is one already. */
  uri?: string | null;
  planId: string;
  /** Of the plan, once it is known. */
  name?: string | null;
}

/** Opens the plan as a PDF, which is made first if need be. */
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
      if (!data?.workoutPlanRegeneratePdfs?.success) throw new Error('The server makes no PDF');
    },
    findAddress: async () => {
      const {data} = await client.query({
        query: WorkoutPlanPdfDocument,
        variables: {planId},
        fetchPolicy: 'network-only',
        errorPolicy: 'none',
      });
      const {latestPdf, pdfStatus} = data?.plan ?? {};
      if (latestPdf?.publicPath) return latestPdf.publicPath;
      if (latestPdf || pdfStatus === PdfStatus.Failed) throw new Error('The PDF could not be made');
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
