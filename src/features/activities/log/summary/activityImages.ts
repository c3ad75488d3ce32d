/*
 * Finds the bundled picture for an activity type, with the custom picture for types that have
 * none. The files are imported statically because Metro has to know each asset when it builds the
 * bundle. Each import yields a number, which React Native accepts as an image source.
 */
import {TrackingActivityType as Type} from '@/api/schemaTypes.generated';

import badminton from '../../../../../assets/images/activities/badminton.png';
import baseball from '../../../../../assets/images/activities/baseball.png';
import basketball from '../../../../../assets/images/activities/basketball.png';
import boxing from '../../../../../assets/images/activities/boxing.png';
import canoe from '../../../../../assets/images/activities/canoe.png';
import climbing from '../../../../../assets/images/activities/climbing.png';
import custom from '../../../../../assets/images/activities/custom.png';
import cycling from '../../../../../assets/images/activities/cycling.png';
import fight from '../../../../../assets/images/activities/fight.png';
import fitness from '../../../../../assets/images/activities/fitness.png';
import football from '../../../../../assets/images/activities/football.png';
import frisbee from '../../../../../assets/images/activities/frisbee.png';
import golf from '../../../../../assets/images/activities/golf.png';
import gymnastics from '../../../../../assets/images/activities/gymnastics.png';
import handball from '../../../../../assets/images/activities/handball.png';
import hockey from '../../../../../assets/images/activities/hockey.png';
import kayaking from '../../../../../assets/images/activities/kayaking.png';
import paddle from '../../../../../assets/images/activities/paddle.png';
import pilates from '../../../../../assets/images/activities/pilates.png';
import rugby from '../../../../../assets/images/activities/rugby.png';
import running from '../../../../../assets/images/activities/running.png';
import sailing from '../../../../../assets/images/activities/sailing.png';
import skiing from '../../../../../assets/images/activities/skiing.png';
import swimming from '../../../../../assets/images/activities/swimming.png';
import tableTennis from '../../../../../assets/images/activities/table-tennis.png';
import tennis from '../../../../../assets/images/activities/tennis.png';
import volleyball from '../../../../../assets/images/activities/volleyball.png';
import walking from '../../../../../assets/images/activities/walking.png';

/**
 * Partial, because a type may lack a picture: one that is new in the schema compiles without an
 * entry and shows the custom picture until it gets one. Custom itself has no entry and relies on
 * that too. Some types borrow the picture of another: Dancing, Aerobics and Hiking use walking,
 * Yoga uses pilates, AmericanFootball uses rugby, and Soccer shares one with Football.
 */
const images: Partial<Record<Type, number>> = {
  [Type.Badminton]: badminton,
  [Type.Baseball]: baseball,
  [Type.Basketball]: basketball,
  [Type.Boxing]: boxing,
  [Type.Canoeing]: canoe,
  [Type.Climbing]: climbing,
  [Type.Cycling]: cycling,
  [Type.FitnessWorkout]: fitness,
  [Type.Golfing]: golf,
  [Type.IceHockey]: hockey,
  [Type.Kayaking]: kayaking,
  [Type.Pilates]: pilates,
  [Type.Rugby]: rugby,
  [Type.Sailing]: sailing,
  [Type.Swimming]: swimming,
  [Type.TableTennis]: tableTennis,
  [Type.Tennis]: tennis,
  [Type.Walking]: walking,
  [Type.PaddleSports]: paddle,
  [Type.Running]: running,
  [Type.Football]: football,
  [Type.Gymnastics]: gymnastics,
  [Type.Frisbee]: frisbee,
  [Type.Volleyball]: volleyball,
  [Type.Handball]: handball,
  [Type.Skiing]: skiing,
  [Type.MartialArts]: fight,
  [Type.Dancing]: walking,
  [Type.Aerobics]: walking,
  [Type.Hiking]: walking,
  [Type.AmericanFootball]: rugby,
  [Type.Soccer]: football,
  [Type.Yoga]: pilates,
};

/**
 * A missing type stops at the && and stays null or undefined, and a type without an entry gives
 * undefined; ?? turns both into the custom picture. Hiking gives the walking picture, null the
 * custom one. It holds no state and calls no other hook, but its name makes lint rules treat it as
 * one, so call it unconditionally while rendering.
 */
export const useActivityImage = (type: Type | null | undefined) => (type && images[type]) ?? custom;
