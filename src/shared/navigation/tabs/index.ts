// A door of its own: signing in shows no tabs and needn't wait for them.
export {TabIcon, type TabIconProps} from './TabIcon';
export {Tabs, topHeader, usePreloadedTabs} from './Tabs';
