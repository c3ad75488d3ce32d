/*
 * Asks for the camera permission, shows a barcode preview and turns a scanned code into a food to
 * add. A code goes from the camera to scan, which looks it up and opens the ingredient editor, or
 * a dialog that leads to quick add. The search flag is held twice: as state for the overlay and
 * the spinner, and as a ref that blocks further codes at once. The camera is mounted only while
 * the screen is focused.
 */
import {StackActions, useIsFocused, useNavigation} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet} from 'react-native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useTimeout} from '@/core/react/useTimeout';
import {useMobileTranslation} from '@/i18n';
import {CameraView} from '@/platform/cameraView';
import {crashReports} from '@/platform/crashReports';
import {cameraPermission} from '@/platform/mediaPermissions';
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Button, Dialog, Stack, Text, Toast, useTheme, YStack} from '@/ui';

import {BarcodeScannerOverlay, PREVIEW_RATIO} from './BarcodeScannerOverlay';
import {getScannedFoodEditorParams} from './scannedFoodEditor';
import {useBarcodeFood} from './useBarcodeFood';

/** Codes of this length or more don't belong to packaged food. */
const BARCODE_LENGTH_LIMIT = 36;
/** The package is still in view while the editor slides in, and when the user returns to the camera. */
const RESCAN_DELAY_MS = 2000;

/**
 * Stays unknown until the permission request ends. Missing is set when the preview reports an
 * error, which can only follow ready, because the preview isn't rendered in the other states.
 */
type CameraState = 'unknown' | 'ready' | 'refused' | 'missing';

export function BarcodeScannerScreen() {
  const {t} = useMobileTranslation();
  const {color} = useTheme();
  const isFocused = useIsFocused();
  const [camera, setCamera] = useCameraState();
  const {isSearching, scan, openQuickAdd} = useBarcodeSearch();

  // Nothing is drawn before the answer or after a refusal; useCameraState reports the refusal in a
  // toast.
  if (camera === 'unknown' || camera === 'refused') return null;
  return (
    <YStack f={1} jc="center" bg="$surfaceInvert">
      <StatusBar style="light" />
      {camera === 'missing' ? (
        <YStack ai="center" gap="$24" px="$24">
          <Text color="$textInvertPrimary" ta="center">
            {t('food_diary.barcode_scanner.no_camera')}
          </Text>
          <Button colorVariant="secondary" text={t('food_diary.quick_add')} onPress={openQuickAdd} />
        </YStack>
      ) : (
        <Stack width="100%" aspectRatio={PREVIEW_RATIO}>
          {isFocused && (
            <CameraView
              kind="barcode"
              facing="back"
              onBarcode={isSearching ? undefined : scan}
              onError={error => {
                crashReports.captureException(error, {level: 'log', tags: {module: 'BarcodeScannerScreen'}});
                setCamera('missing');
              }}
              style={StyleSheet.absoluteFill}
            />
          )}
          <BarcodeScannerOverlay color={isSearching ? color.iconSquareGreen.val : color.white.val} />
        </Stack>
      )}
      {isSearching && (
        <YStack style={StyleSheet.absoluteFill} ai="center" jc="center" gap="$12" bg="$surfaceOverlay">
          <ActivityIndicator size="large" color={color.white.val} />
          <Text color="$white" accessibilityLiveRegion="polite">
            {t('food_diary.barcode_scanner.searching')}
          </Text>
        </YStack>
      )}
    </YStack>
  );
}

/** Requests the permission once, when the screen opens. */
function useCameraState() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const state = useState<CameraState>('unknown');
  const [, setCamera] = state;
  const isMounted = useIsMounted();
  useEffect(() => {
    const requestPermission = async () => {
      const {status} = await cameraPermission.request();
      // The request can outlast the screen, so a late answer neither sets state nor shows a toast.
      if (!isMounted()) return;
      setCamera(status === 'granted' ? 'ready' : 'refused');
      if (status !== 'granted') Toast.show({status: 'error', title: t('camera_permissions_error')});
    };
    void requestPermission();
    // oxlint-disable-next-line react/exhaustive-deps -- request the permission only once
  }, []);
  return state;
}

/** Looks up one barcode at a time, then opens the editor or quick add. */
function useBarcodeSearch() {
  // A factory: it takes the way the food was found, 'barcode' or 'quickAdd', and returns the
  // callback for the picked food.
  const {onAddFood} = useParams('BarcodeScannerScreen');
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {fetchFood} = useBarcodeFood();
  const isFocused = useIsFocused();
  const [isSearching, setIsSearching] = useState(false);
  // The camera may report another code before the re-render.
  const isPending = useRef(false);
  const isMounted = useIsMounted();
  const lastBarcode = useRef<string>(undefined);
  const timeout = useTimeout();

  useEffect(() => {
    // The countdown runs only while the screen is focused and idle, and starts afresh after each
    // return or search. Until its 2 seconds are over the same code is ignored, but a different one
    // is accepted at once.
    if (!isFocused || isSearching) return;
    const timer = setTimeout(() => (lastBarcode.current = undefined), RESCAN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isFocused, isSearching]);

  const setSearching = (isActive: boolean) => {
    // The ref changes immediately, the state with the next render. Set both together, or codes
    // would be blocked without a spinner, or the reverse.
    isPending.current = isActive;
    setIsSearching(isActive);
  };

  const openQuickAdd = () => {
    setSearching(false);
    trackEvent({feature: 'FoodDiary', action: 'QuickAddOpened', source: 'BarcodeScanner'});
    // Replaces the scanner, so going back from quick add doesn't return to the camera.
    navigation.dispatch(StackActions.replace('QuickAddScreen', {onAddFood: onAddFood('quickAdd')}));
  };

  const search = async (barcode: string) => {
    // A code of 36 characters ends as not found, without a request or an analytics event; one of
    // 35 is still looked up.
    if (barcode.length >= BARCODE_LENGTH_LIMIT) return undefined;
    const food = await fetchFood(barcode);
    trackEvent({feature: 'FoodDiary', action: 'BarcodeScanned', foodFound: String(Boolean(food))});
    return food;
  };

  const scan = async (barcode: string) => {
    if (isPending.current || barcode === lastBarcode.current) return;
    // Set before the lookup, so a code that wasn't found is also held back for a while after the
    // dialog closes.
    lastBarcode.current = barcode;
    setSearching(true);
    const food = await search(barcode);
    if (!isMounted()) return;
    if (!food) {
      Dialog.show({
        title: t('food_diary.barcode_scanner.product_not_found_title'),
        description: t('food_diary.barcode_scanner.product_not_found_description'),
        cancelLabel: t('common.cancel'),
        submitLabel: t('common.confirm'),
        onCancel: () => setSearching(false),
        onSubmit: openQuickAdd,
      });
      return;
    }
    const editor = getScannedFoodEditorParams(food, {
      submitButtonText: t('common.add'),
      onAddFood: (...picked) => {
        onAddFood('barcode')(...picked);
        // The editor closes itself. This closes the scanner below it.
        navigation.goBack();
      },
    });
    navigation.navigate('IngredientEditorScreen', editor);
    // Keeps further codes blocked while the editor slides in. Once the user is back, the focus
    // effect above decides when the same code may be read again.
    timeout.run(() => setSearching(false), RESCAN_DELAY_MS);
  };

  return {isSearching, scan: (barcode: string) => void scan(barcode), openQuickAdd};
}
