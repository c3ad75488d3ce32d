/*
 * Shows a lead's status as a small outlined chip. LeadStateChip turns the status into a translated
 * label and a colour, and LeadOutlinedChip draws them for any text and colour. The tint is a
 * separate layer at 12 percent opacity behind the text, because opacity on the chip itself would
 * fade the text too.
 */
import type {LeadState} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Stack, Text} from '@/ui';
import type {ColorToken} from '@/ui/theme/tokens';

/**
 * The Record type makes a status without a colour a compile error. Lost, NoWhatsapp and
 * LessDevelopedCountries share black, so only the label tells them apart.
 */
const leadStateColors: Record<LeadState, ColorToken> = {
  NewLead: '$leadStateYellow',
  Contacted: '$leadStatePink',
  FirstMeeting: '$leadStateOrange',
  InDialogue: '$leadStateGrey',
  OfferSent: '$leadStateBlue',
  Won: '$leadStateGreen',
  OnHold: '$leadStateRed',
  Lost: '$black',
  NoWhatsapp: '$black',
  LessDevelopedCountries: '$black',
};

interface LeadOutlinedChipProps {
  text: string;
  /**
   * Compact halves the side padding token from $8 to $4 and drops the vertical padding.
   */
  size: 'regular' | 'compact';
  /** A theme token or a colour value. */
  color: string;
}

/** Colours only the border and the background, because text in many of these colours would be too pale to read. */
export const LeadOutlinedChip = ({text, size, color}: LeadOutlinedChipProps) => (
  <Stack
    borderWidth={1}
    borderColor={color}
    br="$8"
    overflow="hidden"
    px={size === 'compact' ? '$4' : '$8'}
    py={size === 'compact' ? 0 : '$4'}
  >
    <Stack position="absolute" top={0} left={0} right={0} bottom={0} bg={color} opacity={0.12} />
    <Text variant="caption2" numberOfLines={1}>
      {text}
    </Text>
  </Stack>
);

interface LeadStateChipProps extends Pick<LeadOutlinedChipProps, 'size'> {
  leadState: LeadState;
}

export function LeadStateChip({leadState, size}: LeadStateChipProps) {
  // The status value itself is the translation key, so each LeadState needs an entry under this
  // prefix.
  const {t} = useMobileTranslation({keyPrefix: 'leads.lead_state'});
  return <LeadOutlinedChip text={t(leadState)} size={size} color={leadStateColors[leadState]} />;
}
