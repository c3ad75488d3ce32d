import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {
  LeadCreateOffer_StoredDocument,
  LeadScreenQueryDocument,
  UpdateLeadStateMutationDocument,
} from '@/api/operations/leads/Lead.generated';
import {LeadState} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import type {Lead} from '@/shared/leads';
import {useHeaderButton} from '@/shared/navigation';
import {ActionSheet, BottomSheet, RadioGroup, Toast} from '@/ui';

import {useLeadActions} from './useLeadActions';

interface LeadScreenActionsProps {
  lead: Lead;
}

const isDecided = ({state}: Lead) => state === LeadState.Won || state === LeadState.Lost;

/** The header's menu: what the coach can do with a lead. */
export function LeadScreenActions({lead}: LeadScreenActionsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const navigation = useNavigation();
  const {navigateToCreateOfferScreen} = useLeadActions(lead);
  const [isChangingState, setIsChangingState] = useState(false);

  const openMenu = () =>
    ActionSheet.show({
      description: t('lead_actions'),
      actions: [
        {label: t('lead_state.edit'), onPress: () => setIsChangingState(true), hidden: isDecided(lead)},
        {
          label: t('payment.create_offer'),
          onPress: () => navigateToCreateOfferScreen?.(),
          hidden: !navigateToCreateOfferScreen,
        },
        {label: t('edit_lead'), onPress: () => navigation.navigate('EditLeadScreen', {lead})},
      ],
    });
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: openMenu});
  return (
    <LeadScreenActionsChangeState
      lead={lead}
      open={isChangingState && !isDecided(lead)}
      onClose={() => setIsChangingState(false)}
    />
  );
}

/** An offer and its payment decide these. */
const CHOICES = Object.values(LeadState).filter(state => state !== LeadState.Won && state !== LeadState.Lost);

interface LeadScreenActionsChangeStateProps extends LeadScreenActionsProps {
  open: boolean;
  onClose: () => void;
}

function LeadScreenActionsChangeState({lead: {id, state}, open, onClose}: LeadScreenActionsChangeStateProps) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {isSaving, save} = useSave({module: 'LeadScreenActionsChangeState', changes: [LeadScreenQueryDocument]});
  // What was picked counts for as long as the lead is where it was.
  const [picked, setPicked] = useState({from: state, to: state});
  const selected = picked.from === state ? picked.to : state;

  const submit = async () => {
    if (!selected) return;
    const ask = async () => (await askServer(client, LeadCreateOffer_StoredDocument, {leadId: id}))?.lead?.state;
    let hasMoved = false;
    await save(
      async () => {
        hasMoved = (await ask()) !== state;
        if (!hasMoved)
          await client.mutate({mutation: UpdateLeadStateMutationDocument, variables: {leadId: id, state: selected}});
      },
      {
        // Sent twice, it would be written twice into the lead's history.
        hasArrived: async () => (await ask()) === selected,
        onSaved: () => hasMoved || Toast.show({status: 'success', title: t('leads.edit_lead_success')}),
      },
    );
    // A colleague was quicker: the sheet stays, and shows where the lead is by now.
    if (!hasMoved) onClose();
  };
  return (
    <BottomSheet
      open={open}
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
      <RadioGroup
        accessibilityLabel={t('leads.lead_state.edit')}
        value={selected}
        onChange={to => setPicked({from: state, to})}
      >
        {CHOICES.map(choice => (
          <RadioGroup.Item key={choice} value={choice} label={t(`leads.lead_state.${choice}`)} />
        ))}
      </RadioGroup>
    </BottomSheet>
  );
}
