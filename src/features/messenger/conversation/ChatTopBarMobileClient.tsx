/*
 * Shows a client the coach's name and a button that opens a bottom sheet with the video filter.
 * Whether the filter is active belongs to the parent and is changed through
 * setIsVideoFilterActive, while this component keeps just the open state of the sheet.
 */
import {useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMessengerTranslation} from '@/i18n';
import {BottomSheet, ControlLabel, Icon, Switch} from '@/ui';

import {IconButton} from '../IconButton';
import {useConversation} from '../model/ConversationContext';
import {ChatTopBar, Coach} from './ChatTopBar';

interface ChatTopBarMobileClientProps {
  isVideoFilterActive: boolean;
  setIsVideoFilterActive: (isActive: boolean) => void;
}

export function ChatTopBarMobileClient({isVideoFilterActive, setIsVideoFilterActive}: ChatTopBarMobileClientProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  const {otherPerson} = useConversation();
  const [isOpen, setIsOpen] = useState(false);

  // The label and the switch both come through here, so either way of changing the filter is
  // tracked. The switch passes its new value, while the label has none and inverts the current
  // one.
  const filter = (isActive: boolean) => {
    setIsVideoFilterActive(isActive);
    const action = isActive ? 'OnlyShowVideoFilterEnabled' : 'OnlyShowVideoFilterDisabled';
    trackEvent({feature: 'Chat', action, pageOrScreen: 'Chat'});
  };
  return (
    <ChatTopBar>
      <Coach {...otherPerson} />
      <IconButton
        icon={<Icon name="SettingsIcon" size="$20" />}
        aria-label={t('Filtering')}
        onPress={() => {
          setIsOpen(true);
          trackEvent({feature: 'Chat', action: 'OpenFilters', pageOrScreen: 'Chat'});
        }}
      />
      <BottomSheet open={isOpen} onClose={() => setIsOpen(false)} title={<BottomSheet.Title title={t('Filtering')} />}>
        <ControlLabel label={t('Show video messages only')} onPress={() => filter(!isVideoFilterActive)}>
          <Switch checked={isVideoFilterActive} onCheckedChange={filter} />
        </ControlLabel>
      </BottomSheet>
    </ChatTopBar>
  );
}
