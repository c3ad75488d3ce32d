/*
 * Requests a PDF with a mutation and then repeats a pause and a status query. The loop ends with
 * an address, with an error or when the component unmounts. A ref carries the unmount into the
 * running loop, and isCreating spans the whole process.
 */
import {useApolloClient} from '@apollo/client/react';
import {useEffect, useRef, useState} from 'react';

import {MealPlanPdfDocument, NewMealPlanRetryPdfDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {PdfStatus} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';

const PAUSE = 2000;

/**
 * `createPdf` has the server make the PDF of a meal plan and gives its address; nothing when the screen has closed meanwhile.
 * It fails when the server does.
 */
export function useMealPlanPdf(mealPlanId: string) {
  const client = useApolloClient();
  const {profileId} = useProfile();
  const [isCreating, setIsCreating] = useState(false);
  const isThere = useRef(true);
  // Set again on mount, because in development React's strict mode runs the cleanup and then the
  // effect once more on the same ref.
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);

  const create = async () => {
    await client.mutate({mutation: NewMealPlanRetryPdfDocument, variables: {mealPlanId, profileId}});
    while (isThere.current) {
      await new Promise(resolve => setTimeout(resolve, PAUSE));
      // The component can unmount during the pause, in which case the query is skipped.
      if (!isThere.current) return undefined;
      const {data} = await client.query({
        query: MealPlanPdfDocument,
        variables: {planId: mealPlanId},
        errorPolicy: 'none',
      });
      const {pdfStatus, file} = data?.plan?.mealPlanFile ?? {};
      if (pdfStatus === PdfStatus.Ready && file?.publicPath) return file.publicPath;
      // Ready without a path would otherwise keep the loop going.
      if (pdfStatus === PdfStatus.Ready || pdfStatus === PdfStatus.Failed) throw new Error(`The PDF is ${pdfStatus}`);
    }
    return undefined;
  };

  const createPdf = async () => {
    setIsCreating(true);
    try {
      return await create();
    } finally {
      // Runs on failure too, so the loading state doesn't stick.
      setIsCreating(false);
    }
  };
  return {createPdf, isCreating};
}
