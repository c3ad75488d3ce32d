import {Toast} from '@/ui';

let shown = '';

/** Why the last try has failed, for as long as there is no other. */
export const loginFailure = {
  show(title: string) {
    loginFailure.hide();
    shown = Toast.show({title, status: 'error'});
  },
  hide: () => Toast.hide(shown),
};
