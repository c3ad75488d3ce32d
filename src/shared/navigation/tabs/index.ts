// A separate entry point, because the login screens don't need to load the tabs.
export {TabIcon, type TabIconProps} from './TabIcon';
export {Tabs, topHeader, usePreloadedTabs} from './Tabs';
