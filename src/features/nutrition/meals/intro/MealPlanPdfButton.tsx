/*
 * Connects a header button to usePlanPdf, which receives one function that requests the PDF and
 * one that looks up its address. The button shows its loading state while the parent loads the
 * plan and while the PDF is being created.
 */
import {useApolloClient} from '@apollo/client/react';

import {MealPlanPdfDocument, NewMealPlanRetryPdfDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {PdfStatus} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {usePlanPdf} from '@/shared/plan-pdf';
import {IconButton} from '@/ui';

interface MealPlanPdfButtonProps {
  planId: string;
  name: string;
  /** The URL of the PDF, if it exists already. */
  uri?: string | null;
  /**
   * True while uri is still unknown. Otherwise an early tap would treat an existing PDF as
   * missing.
   */
  loading: boolean;
}

/** Opens the plan as a PDF, which is created first if necessary. */
export function MealPlanPdfButton({planId, name, uri, loading}: MealPlanPdfButtonProps) {
  const client = useApolloClient();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {openPdf, isCreating} = usePlanPdf({
    title: `${name}.pdf`,
    module: 'MealPlanPdfButton',
    create: () => client.mutate({mutation: NewMealPlanRetryPdfDocument, variables: {mealPlanId: planId, profileId}}),
    // Undefined means that the PDF isn't ready yet, while an error means that it won't come. The
    // status changes on the server, so the lookup bypasses the cache.
    findUrl: async () => {
      const {data} = await client.query({
        query: MealPlanPdfDocument,
        variables: {planId},
        fetchPolicy: 'network-only',
        errorPolicy: 'none',
      });
      const {pdfStatus, file} = data?.plan?.mealPlanFile ?? {};
      if (pdfStatus === PdfStatus.Ready && file?.publicPath) return file.publicPath;
      // Ready without a path is a failure too, not a PDF that is still in progress.
      if (pdfStatus === PdfStatus.Ready || pdfStatus === PdfStatus.Failed) throw new Error(`The PDF is ${pdfStatus}`);
      return undefined;
    },
  });
  const handlePress = () => {
    trackEvent({
      feature: 'MealPlan',
      action: uri ? 'PDFPlanOpened' : 'PDFDownloaded',
      pageOrScreen: 'MealPlanScreen',
    });
    void openPdf(uri);
  };

  return (
    <IconButton
      icon="DownloadIcon"
      mr="$8"
      aria-label={`${name}.pdf`}
      loading={loading || isCreating}
      onPress={handlePress}
    />
  );
}
