export {ScrollView} from './layout/ScrollView';
export {Circle, Separator, Square, Stack, XStack, YStack, ZStack} from './layout/Stack';
export {Text} from './text/Text';
export {useTheme} from './theme/VexiaThemeProvider';
