import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {IS_WEB} from '@/platform/target';
import {openLink} from '@/shared/links';
import {IconButton, Toast} from '@/ui';

import {useMealPlanPdf} from './useMealPlanPdf';

interface MealPlanPdfButtonProps {
  planId: string;
  name: string;
  /** Of the PDF, when there is one already. */
  uri?: string | null;
  loading: boolean;
}

/** Opens the plan as a PDF, which is made first if need be. */
export function MealPlanPdfButton({planId, name, uri, loading}: MealPlanPdfButtonProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {createPdf, isCreating} = useMealPlanPdf(planId);

  const open = (address: string) => openLink(address).catch(showFailure);
  const showFailure = (error: unknown) => {
    crashReports.captureException(error, {tags: {module: 'MealPlanPdfButton'}});
    Toast.show({status: 'error', title: t('error.something_went_wrong')});
  };

  const createAndOpen = async () => {
    const address = await createPdf();
    if (!address) return;
    if (!IS_WEB) {
      await open(address);
      return;
    }
    // A browser opens a window only for a press.
    Toast.show({
      status: 'success',
      title: `${name}.pdf`,
      duration: 15_000,
      actionButton: {
        label: t('common.open_in_browser'),
        onPress: ({hide}) => {
          hide();
          void open(address);
        },
      },
    });
  };

  const press = () => {
    trackEvent({
      feature: 'MealPlan',
      action: uri ? 'PDFPlanOpened' : 'PDFDownloaded',
      pageOrScreen: 'MealPlanScreen',
    });
    if (uri) void open(uri);
    else createAndOpen().catch(showFailure);
  };

  return (
    <IconButton
      icon="DownloadIcon"
      mr="$8"
      aria-label={`${name}.pdf`}
      loading={loading || isCreating}
      onPress={press}
    />
  );
}
