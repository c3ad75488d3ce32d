/*
 * Bundles the font files and registers them under their keys. Each weight or italic is a family of
 * its own, so a style selects it with `fontFamily` and not with `fontWeight`.
 */
import {loadAsync} from 'expo-font';

/** Keys are the `fontFamily` names used in styles. */
export const fonts: Record<string, number> = {
  'Inter-Regular': require('@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf'),
  'Inter-Medium': require('@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf'),
  'Inter-SemiBold': require('@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf'),
  'Inter-Bold': require('@expo-google-fonts/inter/700Bold/Inter_700Bold.ttf'),
  'Inter-Italic': require('@expo-google-fonts/inter/400Regular_Italic/Inter_400Regular_Italic.ttf'),
  'Inter-BoldItalic': require('@expo-google-fonts/inter/700Bold_Italic/Inter_700Bold_Italic.ttf'),
  'Inter-Black': require('@expo-google-fonts/inter/900Black/Inter_900Black.ttf'),
  'Roboto-Medium': require('@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf'),
};

/**
 * Wait for this before showing text, because a family can't be used until it is registered.
 */
export const loadFonts = () => loadAsync(fonts);
