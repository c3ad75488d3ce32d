export {amountInCentsTransform, formatPrice} from './price';
export {getDefaultValuesFromLead, type Lead, type LeadInfo} from './leadInfo';
export {useLeadInfoForm} from './useLeadInfoForm';
