import {Toast} from '@/ui';

let toastId = '';

/** The toast with the latest login error. Hidden on the next attempt. */
export const loginErrorToast = {
  show(title: string) {
    loginErrorToast.hide();
    toastId = Toast.show({title, status: 'error'});
  },
  hide: () => Toast.hide(toastId),
};
