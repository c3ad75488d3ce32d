/*
 * Renders one row of the check-in history: the date as title, a weight and circumference summary
 * as subtitle, and front, side and back thumbnails at the end. The summary comes from
 * getMeasurementText, which gets the user's unit system and locale from the hooks called here.
 * Pressing the row opens the check-in screen with the response id of the measurement.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import type {CheckinWidgetListItem_MeasurementFragment} from '@/api/operations/check-ins/CheckInHistory.generated';
import {useLocale} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {useMeasurementSystem} from '@/shared/measurement';
import {MediaPreview} from '@/shared/media';
import {ListItem, Stack, XStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';

import {getMeasurementText} from './getMeasurementText';

interface CheckinWidgetListItemProps {
  measurement: CheckinWidgetListItem_MeasurementFragment;
  isFirstItem: boolean;
  isLastItem: boolean;
  /** The client's first check-in ever. */
  isFirstMeasurement: boolean;
}

/**
 * Kept outside the component so that the hook gets the same object on every render.
 */
const DATE = {format: 'date'} as const;

function CheckinWidgetListItemNoMemo({
  measurement,
  isFirstItem,
  isLastItem,
  isFirstMeasurement,
}: CheckinWidgetListItemProps) {
  const {metrics, measuredAt, coachFormResponseId, bodySnapshot} = measurement;
  const navigation = useNavigation();
  const {formatDate} = useFormatDate(DATE);
  const {isMetric} = useMeasurementSystem();
  const locale = useLocale();
  const open = () => navigation.navigate('CheckInScreen', {coachFormResponseId, isFirstCheckIn: isFirstMeasurement});
  return (
    <ListItem
      title={measuredAt ? formatDate(measuredAt) : ''}
      subtitle={getMeasurementText(metrics, {isMetric, locale})}
      endComponent={
        <XStack gap="$12">
          <Thumbnail label={getAccessibleName('Front snapshot')} picture={bodySnapshot?.front} />
          <Thumbnail label={getAccessibleName('Side snapshot')} picture={bodySnapshot?.side} />
          <Thumbnail label={getAccessibleName('Back snapshot')} picture={bodySnapshot?.back} />
        </XStack>
      }
      isFirstItem={isFirstItem}
      isLastItem={isLastItem}
      // Without a response id, the screen would start a new check-in.
      onPress={coachFormResponseId ? open : undefined}
      hasEndControl
    />
  );
}

/**
 * Skips rendering while the four props are shallowly equal, so the parent should pass the same
 * measurement object for an unchanged row.
 */
export const CheckinWidgetListItem = memo(CheckinWidgetListItemNoMemo);

interface ThumbnailProps {
  label: string;
  /**
   * Both paths are needed to show a picture. With only one of them, the frame stays empty.
   */
  picture: {imagePath?: string | null; thumbnailPath?: string | null} | null | undefined;
}

/** Rendered even without a photo, to keep the columns aligned. */
const Thumbnail = ({label, picture}: ThumbnailProps) => (
  <Stack w={32} h={48} borderWidth={1} borderColor="$borderPrimary" borderRadius="$4" role="group" aria-label={label}>
    {picture?.thumbnailPath && picture.imagePath && (
      <MediaPreview
        uri={picture.imagePath}
        thumbnailUri={picture.thumbnailPath}
        alt={label}
        width={30}
        height={46}
        style={rounded}
      />
    )}
  </Stack>
);

/**
 * Declared after Thumbnail but read only when it renders, by which time the module has been
 * evaluated.
 */
const rounded = {borderRadius: 4};
