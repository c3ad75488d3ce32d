/*
 * Puts a menu in the header of the lead screen for changing the status, creating an offer and
 * editing the lead. The status is picked in a sheet whose choice is held by the parent, so it
 * outlives the sheet. Before sending, the sheet compares the server's status with the one on the
 * screen and gives up if they differ, so that a colleague's change isn't overwritten unseen. Won
 * and Lost can't be picked here and also end the manual changes.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {View} from 'react-native';

import {
  LeadCreateOffer_StoredDocument,
  LeadScreenQueryDocument,
  UpdateLeadStateMutationDocument,
} from '@/api/operations/leads/Lead.generated';
import {LeadState} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {enqueueLeadChange, type Lead} from '@/shared/leads';
import {useHeaderButton} from '@/shared/navigation';
import {ActionSheet, BottomSheet, RadioGroup, Toast} from '@/ui';

import {useLeadActions} from './useLeadActions';

interface LeadScreenActionsProps {
  lead: Lead;
}

/**
 * Hides the menu entry and also closes a sheet that is already open, for example when a refetch
 * reports that the lead was won.
 */
const isDecided = ({state}: Lead) => state === LeadState.Won || state === LeadState.Lost;

export function LeadScreenActions({lead}: LeadScreenActionsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const navigation = useNavigation();
  const {navigateToCreateOfferScreen} = useLeadActions(lead);
  const [isChangingState, setIsChangingState] = useState(false);
  // The status as last loaded. The server may already have another, which is why submit checks
  // again.
  const {state} = lead;
  // Kept when the sheet closes, but dropped if the status changes, for example because of a colleague.
  const [picked, setPicked] = useState({from: state, to: state});
  // Setting state during render makes React render again before it draws the children, so the
  // sheet doesn't flash an outdated choice. The condition is false on the second pass, which ends
  // the loop. Example: with Contacted on the screen and InDialogue picked, a change to OnHold
  // resets both fields to OnHold.
  if (picked.from !== state) setPicked({from: state, to: state});

  const openMenu = () =>
    ActionSheet.show({
      description: t('lead_actions'),
      actions: [
        {label: t('lead_state.edit'), onPress: () => setIsChangingState(true), hidden: isDecided(lead)},
        {
          label: t('payment.create_offer'),
          // The function is undefined when no offer can be created, and the entry is hidden by the
          // same test.
          onPress: () => navigateToCreateOfferScreen?.(),
          hidden: !navigateToCreateOfferScreen,
        },
        {label: t('edit_lead'), onPress: () => navigation.navigate('EditLeadScreen', {lead})},
      ],
    });
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: openMenu});
  return (
    isChangingState && (
      <ChangeStateSheet
        lead={lead}
        selected={picked.to}
        onSelect={to => setPicked({from: state, to})}
        onClose={() => setIsChangingState(false)}
      />
    )
  );
}

/** "Won" and "Lost" are set by offers and payments. */
const CHOICES = Object.values(LeadState).filter(state => state !== LeadState.Won && state !== LeadState.Lost);

interface ChangeStateSheetProps extends LeadScreenActionsProps {
  /**
   * Null means that the lead has no status and nothing has been picked, so the save button is
   * disabled.
   */
  selected: LeadState | null;
  onSelect: (state: LeadState) => void;
  onClose: () => void;
}

/** Mount it to open it, so that the status can be changed again after a save. */
function ChangeStateSheet({lead, selected, onSelect, onClose}: ChangeStateSheetProps) {
  const {id, state} = lead;
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  // Starts open with each mount. Closing sets it to false, and the parent unmounts the sheet on
  // onClose.
  const [isOpen, setIsOpen] = useState(true);
  const close = () => setIsOpen(false);
  const {isSaving, save} = useSaveAndClose({
    module: 'LeadScreenActionsChangeState',
    itemKey: id,
    changes: [LeadScreenQueryDocument],
    close,
  });

  const submit = async () => {
    // Narrows the type for the mutation below.
    if (!selected) return;
    // Asks the server instead of the cache, because the cached status is the very one that may be
    // outdated.
    const loadState = async () =>
      (await queryUncached(client, LeadCreateOffer_StoredDocument, {leadId: id}))?.lead?.state;
    // Set inside send and read after the save, because the result of save alone doesn't tell a
    // colleague's change from a failed request.
    let isOutdated = false;
    const send = async () => {
      // Compares with the status on the screen when the save was pressed. If that was Contacted
      // and the server now says OnHold, the error below stops the mutation from being sent. An
      // answer without a lead gives undefined, which differs from a known status too.
      isOutdated = (await loadState()) !== state;
      if (isOutdated) throw new Error('A colleague has changed the status');
      return client.mutate({mutation: UpdateLeadStateMutationDocument, variables: {leadId: id, state: selected}});
    };
    // The function is handed over uncalled, so the check and the mutation run together when the
    // change gets its turn.
    const isSaved = await save(() => enqueueLeadChange(client, id, send), {
      // A second request would add a second entry to the lead's history.
      isApplied: async () => (await loadState()) === selected,
      // Runs for a save that succeeded, so an outdated status shows no success message. After any
      // other failure the sheet closes too, and the parent still holds the choice for the next
      // try.
      onSaved: () => Toast.show({status: 'success', title: t('leads.edit_lead_success')}),
    });
    // Otherwise the sheet stays open and shows the colleague's choice.
    if (!isSaved && !isOutdated) close();
  };
  return (
    <BottomSheet
      open={isOpen && !isDecided(lead)}
      onClose={onClose}
      title={<BottomSheet.Title title={t('leads.lead_state.edit')} />}
      button={
        <BottomSheet.Button
          text={t('common.save')}
          colorVariant="positive"
          loading={isSaving}
          disabled={!selected}
          onPress={() => void submit()}
        />
      }
    >
      <View pointerEvents={isSaving ? 'none' : 'auto'}>
        <RadioGroup accessibilityLabel={t('leads.lead_state.edit')} value={selected} onChange={onSelect}>
          {CHOICES.map(choice => (
            <RadioGroup.Item key={choice} value={choice} label={t(`leads.lead_state.${choice}`)} />
          ))}
        </RadioGroup>
      </View>
    </BottomSheet>
  );
}
