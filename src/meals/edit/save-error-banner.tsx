import { he } from '@/i18n/he';
import { Banner } from '@/ui';
import type { MealForm } from './use-meal-form';

type SaveErrorBannerProps = { error: MealForm['saveError']; onReload: () => void };

/** Explains why saving failed. The changes are still in the form. */
export function SaveErrorBanner({ error, onReload }: SaveErrorBannerProps) {
  const { meal } = he;
  switch (error) {
    case null:
      return null;
    case 'conflict':
      return (
        <Banner
          tone="danger"
          title={meal.editConflictTitle}
          body={meal.editConflictBody}
          actionLabel={meal.loadLatest}
          onAction={onReload}
        />
      );
    case 'invalid':
      return <Banner tone="danger" title={meal.editInvalidTitle} body={meal.editInvalidBody} />;
    case 'unknown':
      return (
        <Banner tone="danger" title={meal.editSaveFailedTitle} body={meal.editSaveFailedBody} />
      );
  }
}
