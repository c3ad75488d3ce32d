/*
 * Gathers icon components into one list and derives from it the type of valid names, a list for
 * browsing and a lookup map by name. Each entry wraps its component in a one-key object written in
 * shorthand, so the imported identifier doubles as the icon's name. The types read those keys at
 * compile time, while the two exported values read them once, when the module loads. Adding an
 * icon therefore takes an import and a catalogue entry, and everything below follows. An import
 * without an entry reaches neither the types nor the values.
 */
import {ActivitiesIcon} from './Activities.icon';
import {AddIcon} from './Add.icon';
import {AIIcon} from './AI.icon';
import {AmericanFootballIcon} from './AmericanFootball.icon';
import {Backward15Icon} from './Backward15.icon';
import {BadmintonIcon} from './Badminton.icon';
import {BarcodeIcon} from './Barcode.icon';
import {BaseballIcon} from './Baseball.icon';
import {BasketballIcon} from './Basketball.icon';
import {BellIcon} from './Bell.icon';
import {BoxingIcon} from './Boxing.icon';
import {BreakfastIcon} from './Breakfast.icon';
import {BreathworkIcon} from './Breathwork.icon';
import {CameraIcon} from './Camera.icon';
import {CameraOffIcon} from './CameraOff.icon';
import {CanoeIcon} from './Canoe.icon';
import {ChatIcon} from './Chat.icon';
import {CheckInIcon} from './CheckIn.icon';
import {ChevronDownIcon} from './ChevronDown.icon';
import {ChevronLeftIcon} from './ChevronLeft.icon';
import {ChevronRightIcon} from './ChevronRight.icon';
import {ChevronUpIcon} from './ChevronUp.icon';
import {ClimbingIcon} from './Climbing.icon';
import {CloseIcon} from './Close.icon';
import {CloseLargeIcon} from './CloseLarge.icon';
import {CopyIcon} from './Copy.icon';
import {CornerLeftDownArrowIcon} from './CornerLeftDownArrow.icon';
import {CrossTrainerIcon} from './CrossTrainer.icon';
import {CyclingIcon} from './Cycling.icon';
import {DanceIcon} from './Dance.icon';
import {DinnerIcon} from './Dinner.icon';
import {DoneIcon} from './Done.icon';
import {DownloadIcon} from './Download.icon';
import {EditIcon} from './Edit.icon';
import {EmojiIcon} from './Emoji.icon';
import {ExpandIcon} from './Expand.icon';
import {EyeOffIcon} from './EyeOff.icon';
import {FavoriteFoodsIcon} from './FavoriteFoods.icon';
import {FilePlusIcon} from './FilePlus.icon';
import {FilesIcon} from './Files.icon';
import {FilterIcon} from './Filter.icon';
import {FitnessWorkoutIcon} from './FitnessWorkout.icon';
import {FoodDiaryIcon} from './FoodDiary.icon';
import {FootballIcon} from './Football.icon';
import {Forward15Icon} from './Forward15.icon';
import {FrisbeeIcon} from './Frisbee.icon';
import {GolfIcon} from './Golf.icon';
import {GroupsIcon} from './Groups.icon';
import {GymnasticsIcon} from './Gymnastics.icon';
import {HabitIcon} from './Habit.icon';
import {HappyIcon} from './Happy.icon';
import {HeartIcon} from './Heart.icon';
import {HockeyIcon} from './Hockey.icon';
import {HorsebackRidingIcon} from './HorsebackRiding.icon';
import {InfoIcon} from './Info.icon';
import {KayakingIcon} from './Kayaking.icon';
import {LeadIcon} from './Lead.icon';
import {LiveIcon} from './Live.icon';
import {LiveOutlineIcon} from './LiveOutline.icon';
import {LogFoodIcon} from './LogFood.icon';
import {LunchIcon} from './Lunch.icon';
import {MailIcon} from './Mail.icon';
import {MartialArtsIcon} from './MartialArts.icon';
import {MeditationIcon} from './Meditation.icon';
import {MicrophoneIcon} from './Microphone.icon';
import {MicrophoneAiIcon} from './MicrophoneAi.icon';
import {MicrophoneOffIcon} from './MicrophoneOff.icon';
import {MoreIcon} from './More.icon';
import {MultipleIcon} from './Multiple.icon';
import {NoteIcon} from './Note.icon';
import {NutritionIcon} from './Nutrition.icon';
import {OverviewIcon} from './Overview.icon';
import {PaddleBoardIcon} from './PaddleBoard.icon';
import {PadelTennisIcon} from './PadelTennis.icon';
import {PauseIcon} from './Pause.icon';
import {PhoneIcon} from './Phone.icon';
import {PictureIcon} from './Picture.icon';
import {PilatesIcon} from './Pilates.icon';
import {PinIcon} from './Pin.icon';
import {PlayIcon} from './Play.icon';
import {PlusIcon} from './Plus.icon';
import {PlusLargeIcon} from './PlusLarge.icon';
import {ProfileSquareIcon} from './ProfileSquare.icon';
import {RecordIcon} from './Record.icon';
import {RecordAiIcon} from './RecordAi.icon';
import {ResetTimerIcon} from './ResetTimer.icon';
import {RotateIcon} from './Rotate.icon';
import {RowingMachineIcon} from './RowingMachine.icon';
import {RugbyIcon} from './Rugby.icon';
import {RunningIcon} from './Running.icon';
import {SailingIcon} from './Sailing.icon';
import {ScheduleIcon} from './Schedule.icon';
import {SearchIcon} from './Search.icon';
import {SendIcon} from './Send.icon';
import {SendMessageIcon} from './SendMessage.icon';
import {SettingsIcon} from './Settings.icon';
import {ShakeHandsIcon} from './ShakeHands.icon';
import {ShoppingListIcon} from './ShoppingList.icon';
import {SkiingIcon} from './Skiing.icon';
import {SleepIcon} from './Sleep.icon';
import {SnacksIcon} from './Snacks.icon';
import {SnowflakeIcon} from './Snowflake.icon';
import {SpinningIcon} from './Spinning.icon';
import {StairsIcon} from './Stairs.icon';
import {StarIcon} from './Star.icon';
import {StatusErrorIcon} from './StatusError.icon';
import {StatusInfoIcon} from './StatusInfo.icon';
import {StatusSuccessIcon} from './StatusSuccess.icon';
import {StatusWarningIcon} from './StatusWarning.icon';
import {StretchingIcon} from './Stretching.icon';
import {SubtractIcon} from './Subtract.icon';
import {SwimmingIcon} from './Swimming.icon';
import {SwipeLeftIcon} from './SwipeLeft.icon';
import {SyloIcon} from './Sylo.icon';
import {TableTennisIcon} from './TableTennis.icon';
import {TapIcon} from './Tap.icon';
import {TaskIcon} from './Task.icon';
import {TennisIcon} from './Tennis.icon';
import {ThumbsDownIcon} from './ThumbsDown.icon';
import {ThumbsUpIcon} from './ThumbsUp.icon';
import {TimerIcon} from './Timer.icon';
import {TodayIcon} from './Today.icon';
import {TrashIcon} from './Trash.icon';
import {UndoneIcon} from './Undone.icon';
import {UnlockIcon} from './Unlock.icon';
import {UnreadIcon} from './Unread.icon';
import {UploadIcon} from './Upload.icon';
import {ViewersIcon} from './Viewers.icon';
import {VolleyballIcon} from './Volleyball.icon';
import {WalkingIcon} from './Walking.icon';
import {WeightIcon} from './Weight.icon';
import {WellbeingIcon} from './Wellbeing.icon';
import {WhatsAppIcon} from './WhatsApp.icon';
import {YogaIcon} from './Yoga.icon';

/** All icons with search keywords. */
const catalogue = [
  {icon: {RecordAiIcon}, description: 'smart, ai, artificial intelligence, record, cam, camera'},
  {icon: {MicrophoneAiIcon}, description: 'smart, ai, artificial intelligence, record, mic, microphone'},
  {icon: {PlayIcon}, description: 'play'},
  {icon: {PauseIcon}, description: 'pause'},
  {icon: {Forward15Icon}, description: 'forward,15 seconds'},
  {icon: {Backward15Icon}, description: 'backward,15 seconds'},
  {icon: {ExpandIcon}, description: 'Expand, full screen, maximize, arrows'},
  {icon: {NoteIcon}, description: 'Note, notebook, document'},
  {icon: {BellIcon}, description: 'bell, notification'},
  {icon: {SnowflakeIcon}, description: 'Ice, snowflake, frozen, freeze'},
  {icon: {MoreIcon}, description: 'More, actions, options, three dots, dot dot dot, meatballs, menu'},
  {icon: {StatusWarningIcon}, description: 'Warning'},
  {icon: {UnreadIcon}, description: 'unread,message'},
  {icon: {AIIcon}, description: 'AI, artificial intelligence'},
  {icon: {StatusInfoIcon}, description: 'Info'},
  {icon: {TimerIcon}, description: 'timer,stopwatch'},
  {icon: {CornerLeftDownArrowIcon}, description: 'corner,left,down,arrow'},
  {icon: {ResetTimerIcon}, description: 'reset,timer'},
  {icon: {OverviewIcon}, description: 'overview,list'},
  {icon: {InfoIcon}, description: 'info'},
  {icon: {ThumbsUpIcon}, description: 'thumbs up,like'},
  {icon: {ThumbsDownIcon}, description: 'thumbs down,dislike'},
  {icon: {StatusSuccessIcon}, description: 'Success'},
  {icon: {StatusErrorIcon}, description: 'Error'},
  {icon: {SwipeLeftIcon}, description: 'swipe,left,hand'},
  {icon: {TapIcon}, description: 'tap,hand'},
  {icon: {ActivitiesIcon}, description: 'Activity heart', withVariants: true},
  {icon: {SendIcon}, description: 'Paper plane'},
  {icon: {AmericanFootballIcon}, description: 'american,football'},
  {icon: {ChatIcon}, description: 'message'},
  {icon: {EyeOffIcon}, description: 'eye,off,hidden'},
  {icon: {FavoriteFoodsIcon}, description: 'favorite,foods'},
  {icon: {FilesIcon}, description: 'files,documents'},
  {icon: {FoodDiaryIcon}, description: 'food,diary'},
  {icon: {FitnessWorkoutIcon}, description: 'heart,cardio,fitness,workout'},
  {icon: {PlusIcon}, description: 'plus,add'},
  {icon: {PlusLargeIcon}, description: 'plus,add,large'},
  {icon: {WalkingIcon}, description: 'walk,run,shoe,sneaker'},
  {icon: {SendMessageIcon}, description: 'send,message'},
  {icon: {EmojiIcon}, description: 'emoji,smiley,face'},
  {icon: {CyclingIcon}, description: 'cycling,bike'},
  {icon: {RunningIcon}, description: 'running,run'},
  {icon: {DanceIcon}, description: 'dance'},
  {icon: {BadmintonIcon}, description: 'badminton,shuttlecock'},
  {icon: {BaseballIcon}, description: 'baseball'},
  {icon: {BasketballIcon}, description: 'basketball'},
  {icon: {BoxingIcon}, description: 'boxing,glove'},
  {icon: {CanoeIcon}, description: 'canoe,paddle'},
  {icon: {ClimbingIcon}, description: 'climbing,mountain'},
  {icon: {FootballIcon}, description: 'football,soccer'},
  {icon: {MartialArtsIcon}, description: 'martial arts,karate'},
  {icon: {FrisbeeIcon}, description: 'frisbee'},
  {icon: {GolfIcon}, description: 'golf'},
  {icon: {GymnasticsIcon}, description: 'gymnastics'},
  {icon: {HockeyIcon}, description: 'hockey,stick,puck'},
  {icon: {KayakingIcon}, description: 'kayak'},
  {icon: {PaddleBoardIcon}, description: 'paddle,board'},
  {icon: {PilatesIcon}, description: 'pilates'},
  {icon: {RugbyIcon}, description: 'rugby,ball'},
  {icon: {SailingIcon}, description: 'sailing,boat'},
  {icon: {SkiingIcon}, description: 'skiing'},
  {icon: {HorsebackRidingIcon}, description: 'horseback,riding'},
  {icon: {StairsIcon}, description: 'stairs'},
  {icon: {PadelTennisIcon}, description: 'padel,tennis,racket'},
  {icon: {RowingMachineIcon}, description: 'rowing,machine'},
  {icon: {SpinningIcon}, description: 'spinning,bike'},
  {icon: {CrossTrainerIcon}, description: 'cross trainer'},
  {icon: {SwimmingIcon}, description: 'swimming'},
  {icon: {TennisIcon}, description: 'tennis'},
  {icon: {TableTennisIcon}, description: 'table tennis,ping pong'},
  {icon: {VolleyballIcon}, description: 'volleyball'},
  {icon: {MultipleIcon}, description: 'multiple,files,items,documents'},
  {icon: {ChevronRightIcon}, description: 'chevron,right'},
  {icon: {ChevronLeftIcon}, description: 'chevron,left'},
  {icon: {ChevronDownIcon}, description: 'chevron,down'},
  {icon: {ChevronUpIcon}, description: 'chevron,up'},
  {icon: {SettingsIcon}, description: 'settings,gear,cogwheel, metal gear,tools,configuration'},
  {icon: {ShakeHandsIcon}, description: 'shake,hands'},
  {icon: {ShoppingListIcon}, description: 'shopping list, meals, ingredients'},
  {icon: {SnacksIcon}, description: 'snacks,meal'},
  {icon: {MicrophoneIcon}, description: 'microphone'},
  {icon: {CameraIcon}, description: 'camera'},
  {icon: {PictureIcon}, description: 'picture,photo,image,placeholder,thumbnail'},
  {icon: {RecordIcon}, description: 'record,dot,rec,circle,eye'},
  {icon: {LiveOutlineIcon}, description: 'live,session,record'},
  {icon: {LogFoodIcon}, description: 'log,food'},
  {icon: {LunchIcon}, description: 'lunch,meal'},
  {icon: {LiveIcon}, description: 'live,session,record'},
  {icon: {GroupsIcon}, description: 'groups,people', withVariants: true},
  {icon: {ProfileSquareIcon}, description: 'profile,square,person', withVariants: true},
  {icon: {CloseIcon}, description: 'close,cross,cancel,error,forbidden'},
  {icon: {CloseLargeIcon}, description: 'close,cross,cancel,error,forbidden'},
  {icon: {RotateIcon}, description: 'rotate,refresh,live'},
  {icon: {MicrophoneOffIcon}, description: 'microphone,off,mute'},
  {icon: {ViewersIcon}, description: 'viewers,eye'},
  {icon: {CameraOffIcon}, description: 'camera,off'},
  {icon: {YogaIcon}, description: 'yoga'},
  {icon: {BreathworkIcon}, description: 'breathwork,breathing'},
  {icon: {StretchingIcon}, description: 'stretching'},
  {icon: {AddIcon}, description: 'add,plus'},
  {icon: {SyloIcon}, description: 'sylo'},
  {icon: {SubtractIcon}, description: 'subtract,minus'},
  {icon: {MeditationIcon}, description: 'meditation'},
  {icon: {NutritionIcon}, description: 'salad, meal'},
  {icon: {TaskIcon}, description: 'checklist, clipboard'},
  {icon: {TodayIcon}, description: 'today, tab'},
  {icon: {TrashIcon}, description: 'trash,remove,delete'},
  {icon: {DinnerIcon}, description: 'dinner,meal'},
  {icon: {DoneIcon}, description: 'done,check'},
  {icon: {UndoneIcon}, description: 'undone,circle'},
  {icon: {EditIcon}, description: 'edit,pencil'},
  {icon: {CopyIcon}, description: 'copy,duplicate'},
  {icon: {SearchIcon}, description: 'search,magnifier'},
  {icon: {BarcodeIcon}, description: 'barcode,scan'},
  {icon: {BreakfastIcon}, description: 'breakfast,meal'},
  {icon: {ScheduleIcon}, description: 'schedule,calendar'},
  {icon: {HeartIcon}, description: 'favorite'},
  {icon: {UploadIcon}, description: 'upload,share,up arrow'},
  {icon: {SleepIcon}, description: 'sleep,moon'},
  {icon: {HappyIcon}, description: 'happy,face'},
  {icon: {HabitIcon}, description: 'habit'},
  {icon: {DownloadIcon}, description: 'download'},
  {icon: {WellbeingIcon}, description: 'wellbeing'},
  {icon: {StarIcon}, description: 'star'},
  {icon: {WeightIcon}, description: 'weight,scale'},
  {icon: {CheckInIcon}, description: 'check in'},
  {icon: {FilePlusIcon}, description: 'file,plus,add'},
  {icon: {UnlockIcon}, description: 'unlock,padlock'},
  {icon: {MailIcon}, description: 'mail,email,message,send,envelope'},
  {icon: {PhoneIcon}, description: 'phone,call'},
  {icon: {LeadIcon}, description: 'lead,person,profile,add user'},
  {icon: {PinIcon}, description: 'pin'},
  {icon: {WhatsAppIcon}, description: 'whatsapp'},
  {icon: {FilterIcon}, description: 'filter,filters,adjust'},
] as const;

/**
 * The union of the `icon` objects, such as `{PlayIcon: typeof PlayIcon} | {PauseIcon: typeof
 * PauseIcon}` and so on. Indexing the catalogue with `number` gives the union of its element
 * types, and `['icon']` then picks that field from each of them. `as const` makes the catalogue a
 * readonly tuple, so each entry keeps its own exact object type here. Descriptions and
 * `withVariants` play no part, so they can be edited without changing the names.
 */
type Entries = (typeof catalogue)[number]['icon'];
/**
 * A conditional type on a bare type parameter is applied to each member of a union separately, and
 * the results are joined again. `NamesOf<{PlayIcon: typeof PlayIcon} | {PauseIcon: typeof
 * PauseIcon}>` thus becomes `'PlayIcon' | 'PauseIcon'`. A plain `keyof Entries` would keep only
 * the keys that all the objects have in common, and as they have different keys that would be
 * `never`. The condition `extends unknown` holds for every type; it is there to trigger this
 * splitting, and the `never` branch is not taken.
 */
type NamesOf<Entry> = Entry extends unknown ? keyof Entry : never;
/**
 * The names in the catalogue as a union of string literals. They keep the `Icon` suffix and the
 * exact case of the import, so `'AIIcon'` and `'Forward15Icon'` are members while `'AI'` and
 * `'forward15'` are not. Renaming or removing an entry narrows this type, so the compiler reports
 * literals that still use the old name. Strings that are cast to this type, for example from
 * stored data, get no such check, so a rename can leave them pointing at nothing in `iconMap`.
 */
export type IconName = NamesOf<Entries>;

/** For browsing the icons. `fileName` is the icon's source file. */
export const iconComponents = catalogue.map(entry => {
  // `{PlayIcon}` is short for `{PlayIcon: PlayIcon}`, so `Object.keys` returns `['PlayIcon']` and
  // its first element is the name. Keep exactly one icon per entry: a second key would be skipped
  // here, although `IconName` and `iconMap` would include it, and the list and the map would then
  // disagree. The key is used because the component itself offers no name: `createIcon` hands
  // `memo` an unnamed function. The cast is needed because `Object.keys` is typed as `string[]`,
  // whatever object it receives.
  const name = Object.keys(entry.icon)[0] as IconName;
  // Cuts the name at its first `Icon`, matching case. In `'PlayIcon'` that is index 4, which
  // leaves `Play` and gives `Play.icon.ts`; in `'AIIcon'` it is index 2, giving `AI.icon.ts`. This
  // relies on the naming convention, as nothing compares the result with the import path, so a new
  // icon's file must be called after its component. A name with `Icon` earlier in it would be cut
  // too soon, and one without it would lose its last letter, because `indexOf` returns -1. The
  // spread keeps the entry's other fields, including `withVariants` where present.
  return {...entry, name, fileName: `${name.slice(0, name.indexOf('Icon'))}.icon.ts`};
});

/**
 * Merges the one-key objects into a single object, so `iconMap.PlayIcon` is the component itself.
 * The empty object is the target being written to; without it, the first entry's `icon` would be
 * the target and collect every other icon. An icon listed twice ends up here once, but appears
 * twice in `iconComponents`. `Object.assign` with a spread array returns `any`, hence the cast.
 * For each name, `Extract` finds the entry with that key and `[Name]` takes its component type, so
 * icons with variants keep their `variant` prop and plain ones do not gain it.
 */
export const iconMap = Object.assign({}, ...catalogue.map(({icon}) => icon)) as {
  [Name in IconName]: Extract<Entries, Record<Name, unknown>>[Name];
};
