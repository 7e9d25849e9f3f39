import { useLocalSearchParams, useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getMealById } from '@/store/meals';
import { Screen, StateView } from '@/ui';
import { firstOf } from '../meal-address';
import { MealEditForm } from './meal-edit-form';

/** Edits a stored meal, and confirms it if it is a draft. */
export function MealEditScreen() {
  const { store, session } = useApp();
  const { common, meal: texts } = he;
  const mealId = firstOf(useLocalSearchParams<{ mealId: string }>().mealId) ?? '';
  const router = useRouter();
  // Without `version`: reloading would discard the changes in the form.
  const { data, loading, error, reload } = useAsyncData(
    () => getMealById(store, session.ownerId, mealId),
    [mealId],
  );

  const leave = () => (router.canGoBack() ? router.back() : router.replace('/journal'));

  if (data) {
    const { id, revision } = data.meal;
    return <MealEditForm key={`${id}:${revision}`} data={data} onLeave={leave} onReload={reload} />;
  }
  return (
    <Screen>
      <SubScreenHeader title={texts.editTitle} />
      {loading ? <StateView state="loading" title={texts.editLoading} /> : null}
      {!loading && error ? (
        <StateView
          state="error"
          title={texts.editLoadFailedTitle}
          body={texts.editLoadFailedBody}
          actionLabel={common.retry}
          onAction={reload}
          secondaryLabel={common.back}
          onSecondary={leave}
        />
      ) : null}
      {!loading && !error ? (
        <StateView
          state="empty"
          title={texts.editNotFoundTitle}
          body={texts.editNotFoundBody}
          actionLabel={common.back}
          onAction={leave}
        />
      ) : null}
    </Screen>
  );
}
