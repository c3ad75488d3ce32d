import {YStack} from '@/ui';

/** Where the conversation with the coach and the coach's groups are. */
export const CommunicationScreen = () => <YStack f={1} bg="$surfaceSecondary" />;
