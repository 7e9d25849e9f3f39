import { useState } from 'react';
import type { FocusArea } from '@/catalogue';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { Banner, Chip, HeartIcon, Row, Stack, space, Txt, useTheme } from '@/ui';
import { WorkoutClockIcon } from './icons';
import { SearchField } from './search-field';
import type { Library } from './use-library';

const AREAS = [
  'all',
  'shoulders',
  'arms',
  'back',
  'core',
  'legs',
  'hips',
  'neck',
] as const satisfies readonly (FocusArea | 'all')[];

/** Search, and the chips that narrow the library down. */
export function Filters({ filter, updateFilter, favorites }: Library) {
  const { workout, workoutFavorites, workoutLibrary } = he;
  const { colors } = useTheme();
  const [isFocusOpen, setFocusOpen] = useState(false);
  const { category, focus, query, savedOnly, shortOnly } = filter;

  const colorOn = (selected: boolean) => (selected ? colors.onAction : colors.textMuted);
  const labelOf = (area: FocusArea | 'all') =>
    area === 'all' ? workout.focusAll : workout.muscle[area];
  const focusLabel =
    focus === 'all'
      ? workoutLibrary.moreFilters
      : fill(workoutLibrary.selectedFocus, { area: labelOf(focus) });
  return (
    <Stack>
      <SearchField
        label={workoutLibrary.searchLabel}
        placeholder={workoutLibrary.searchPlaceholder}
        clearLabel={workoutLibrary.clearSearch}
        value={query}
        onChange={(text) => updateFilter({ query: text })}
      />
      <Row wrap>
        <Chip
          label={workout.filterAll}
          selected={category === 'all'}
          onPress={() => updateFilter({ category: 'all' })}
        />
        <Chip
          label={workoutLibrary.shortWorkouts}
          icon={<WorkoutClockIcon color={colorOn(shortOnly)} />}
          selected={shortOnly}
          onPress={() => updateFilter({ shortOnly: !shortOnly })}
        />
        <Chip
          label={workoutFavorites.filter}
          icon={<HeartIcon size={18} color={colorOn(savedOnly)} filled={savedOnly} />}
          selected={savedOnly}
          onPress={() => updateFilter({ savedOnly: !savedOnly })}
        />
        <Chip
          label={isFocusOpen ? workoutLibrary.lessFilters : focusLabel}
          selected={isFocusOpen || focus !== 'all'}
          onPress={() => setFocusOpen(!isFocusOpen)}
        />
      </Row>
      {isFocusOpen ? (
        <Stack gap={space.sm}>
          <Txt variant="caption" tone="muted">
            {workoutLibrary.focusTitle}
          </Txt>
          <Row wrap>
            {AREAS.map((area) => (
              <Chip
                key={area}
                label={labelOf(area)}
                selected={area === focus}
                onPress={() => updateFilter({ focus: area })}
              />
            ))}
          </Row>
        </Stack>
      ) : null}
      {savedOnly ? (
        <Txt variant="caption" tone="muted">
          {workoutFavorites.localOnly}
        </Txt>
      ) : null}
      {favorites.failed ? <Banner tone="warning" title={workoutFavorites.saveFailed} /> : null}
    </Stack>
  );
}
