import { useState } from 'react';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { JournalIcon, PageIntro, Screen, Segmented, Stack, space, useTheme } from '@/ui';
import { DayNavigator } from './day-navigator';
import { DrinksSection } from './drinks-section';
import { NutritionSection } from './nutrition-section';
import type { JournalDay } from './read-journal';
import { type Journal, useJournal } from './use-journal';

const TAB_BAR_HEIGHT = 70;
const MAX_WIDTH = 820;

/** The meals and drinks of one day. */
export function JournalScreen() {
  const { journal: texts } = he;
  const journal = useJournal();
  const { day } = journal;
  return (
    <Screen maxWidth={MAX_WIDTH} bottomInset={TAB_BAR_HEIGHT}>
      <AppHeader />
      {day ? (
        <Page journal={journal} day={day} />
      ) : (
        <MissingData reading={journal} title={texts.loadFailedTitle} body={texts.loadFailedBody} />
      )}
    </Screen>
  );
}

function Page({ journal, day }: { journal: Journal; day: JournalDay }) {
  const { journal: texts, uiJournal } = he;
  const { colors } = useTheme();
  const [section, open] = useState<'nutrition' | 'drinks'>('nutrition');
  return (
    <>
      <PageIntro
        title={texts.title}
        subtitle={uiJournal.journalSubtitle}
        icon={<JournalIcon color={colors.action} />}
      />
      <Stack gap={space.lg}>
        <DayNavigator day={day.date} onStep={journal.step} />
        <Segmented
          accessibilityLabel={texts.title}
          value={section}
          onChange={open}
          options={[
            { value: 'nutrition', label: texts.nutritionTitle },
            { value: 'drinks', label: texts.drinks },
          ]}
        />
        {section === 'nutrition' ? (
          <NutritionSection day={day} />
        ) : (
          <DrinksSection key={day.date} day={day} />
        )}
      </Stack>
    </>
  );
}
