import {loadAsync} from 'expo-font';

import {fonts} from '@/platform/fonts';

export const loadFonts = () => loadAsync(fonts);
