/*
 * Starts the asset cache, then registers `App` as the root component.
 */
import {registerRootComponent} from 'expo';

import {App} from '@/app/App';
import {startAssetCache} from '@/ui/display/assetCache';

startAssetCache();
registerRootComponent(App);
