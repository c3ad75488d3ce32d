import type {LocationMapProps} from '@/platform/locationMap.types';
import {ErrorBoundary} from '@/shared/errors';
import {lazyComponent} from '@/shared/navigation';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Stack} from '@/ui';

const STYLE_URL = process.env.EXPO_PUBLIC_MAP_STYLE_URL;

/** Without a ground there is nothing to see around a position: only a route shows its shape. */
export const HAS_GROUND = Boolean(STYLE_URL);

const LocationMap = lazyComponent(async () => (await import('@/platform/locationMap')).LocationMap, {
  placeholder: <CenteredActivityIndicator />,
});

/** The map with the ground that the build is set to. Where it can't load, its place stays empty. */
export const RouteMap = (props: Omit<LocationMapProps, 'styleUrl'>) => (
  <ErrorBoundary level="warning" tags={{module: 'RouteMap'}} fallback={<Stack f={1} bg="$surfaceTertiary" />}>
    <LocationMap {...props} styleUrl={STYLE_URL} />
  </ErrorBoundary>
);
