import african from '../../../../../assets/images/meals/recipeBookCategories/african.png';
import american from '../../../../../assets/images/meals/recipeBookCategories/american.png';
import asian from '../../../../../assets/images/meals/recipeBookCategories/asian.png';
import burger from '../../../../../assets/images/meals/recipeBookCategories/burger.png';
import egg from '../../../../../assets/images/meals/recipeBookCategories/egg.png';
import fish from '../../../../../assets/images/meals/recipeBookCategories/fish.png';
import indian from '../../../../../assets/images/meals/recipeBookCategories/indian.png';
import italian from '../../../../../assets/images/meals/recipeBookCategories/italian.png';
import meat from '../../../../../assets/images/meals/recipeBookCategories/meat.png';
import mediterranean from '../../../../../assets/images/meals/recipeBookCategories/mediterranean.png';
import mexican from '../../../../../assets/images/meals/recipeBookCategories/mexican.png';
import middleEastern from '../../../../../assets/images/meals/recipeBookCategories/middleEastern.png';
import ovenDish from '../../../../../assets/images/meals/recipeBookCategories/ovenDish.png';
import pasta from '../../../../../assets/images/meals/recipeBookCategories/pasta.png';
import pizza from '../../../../../assets/images/meals/recipeBookCategories/pizza.png';
import plantBased from '../../../../../assets/images/meals/recipeBookCategories/plantBased.png';
import salad from '../../../../../assets/images/meals/recipeBookCategories/salad.png';
import sandwiches from '../../../../../assets/images/meals/recipeBookCategories/sandwiches.png';
import shakesSmoothies from '../../../../../assets/images/meals/recipeBookCategories/shakesSmoothies.png';
import simpleMeal from '../../../../../assets/images/meals/recipeBookCategories/simpleMeal.png';
import soup from '../../../../../assets/images/meals/recipeBookCategories/soup.png';
import stew from '../../../../../assets/images/meals/recipeBookCategories/stew.png';
import sweetTreat from '../../../../../assets/images/meals/recipeBookCategories/sweetTreat.png';

/** Images of the recipe book's categories, by food tag ID. */
export const RecipeBookCategoriesWidgetFoodTagMap: ReadonlyMap<string, number> = new Map([
  ['69316e90-8de7-11ea-bb30-5f9d9cc22e57', african],
  ['010b9fb0-d334-11ea-9b90-2755992156c1', american],
  ['683b1930-9c35-11ea-ac89-e763d1270619', middleEastern],
  ['684841d8-77e5-11ea-b2c2-b3005402a67a', sweetTreat],
  ['201c0a34-62d2-11ea-a7cb-978cf43a7ecb', pizza],
  ['4b711de0-9366-11ea-89ef-ff1aa7f4d425', stew],
  ['106d1286-62d2-11ea-8e53-273b560262c7', salad],
  ['fb80fd94-968c-11ea-884c-cf74556c1ce5', egg],
  ['0ca7c1dc-62d2-11ea-aea5-f337a4ea6e99', simpleMeal],
  ['2dc9570a-62d1-11ea-913c-bb6f85b9c159', mexican],
  ['e9ec8930-9363-11ea-a4ef-43c352baffdd', asian],
  ['ad8cd128-9072-11ea-94d1-8372c642c990', fish],
  ['34bf2f2a-62d2-11ea-8d3e-3febe7ca4a69', sandwiches],
  ['69e28c58-ca9f-11ea-aead-874244874cf5', shakesSmoothies],
  ['35902c66-62d1-11ea-b474-6f0e41e6a165', indian],
  ['a47c028e-9072-11ea-a48b-1f245463e474', meat],
  ['0f68c7be-7596-11ea-b903-f76aca88b16f', italian],
  ['c2e4b45a-7fe7-11ea-8e68-0bd7f54825ec', mediterranean],
  ['5f6e6f62-9070-11ea-b74e-9f0e4ef3c58b', burger],
  ['015c2da4-62d2-11ea-b30d-cf72df8b5351', soup],
  ['ec00eb88-9388-11ea-b7c3-47d37219b056', plantBased],
  ['3b763364-7596-11ea-97ba-3fd29edffe79', ovenDish],
  ['4145e69e-62d2-11ea-8560-4b25b989e6b7', pasta],
]);
