export {enqueueLeadChange} from './enqueueLeadChange';
export {formatPrice, toCents} from './price';
export {
  getDefaultValuesFromLead,
  type Lead,
  type LeadInfo,
  leadInfoRecord,
  type LeadInfoValues,
  mergeCorrections,
} from './leadInfo';
export {useLeadInfoForm} from './useLeadInfoForm';
