import { Fragment } from 'react';
import { useLogDrink } from '@/drinks/use-log-drink';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { timeEaten } from '@/meals/meal-time';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { removeBeverage } from '@/store/beverages';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import {
  Button,
  Card,
  Chip,
  Divider,
  ListRow,
  Row,
  SectionHeader,
  Stack,
  StateView,
  space,
  Txt,
  useTheme,
  WaterIcon,
} from '@/ui';
import { DrinksSummary } from './drinks-summary';
import type { JournalDay } from './read-journal';

const BOTTLE = 2;

export function DrinksSection({ day }: { day: JournalDay }) {
  const { uiJournal } = he;
  return (
    <Stack gap={space.lg}>
      <DrinksSummary day={day} />
      <QuickDrinks day={day} />
      <Stack>
        <SectionHeader title={uiJournal.drinksHistory} />
        {day.beverages.length === 0 ? (
          <StateView compact state="empty" title={uiJournal.noDrinks} />
        ) : (
          <DrinkList day={day} />
        )}
      </Stack>
    </Stack>
  );
}

function QuickDrinks({ day: { date } }: { day: JournalDay }) {
  const { settings } = useApp();
  const { foodLibrary, hydration, uiJournal } = he;
  const log = useLogDrink();
  const cupMl = (settings.containers[0] ?? DEFAULT_CONTAINERS[0]).volumeMl;
  const drinks = [
    [`${hydration.addCup} ${formatNumber(cupMl)}`, {}],
    [hydration.addBottle, { container: BOTTLE }],
    [hydration.type.coffee, { beverageType: 'coffee' }],
  ] as const;
  return (
    <Stack gap={space.sm}>
      <SectionHeader title={uiJournal.quickDrink} />
      <Row wrap>
        {drinks.map(([label, drink], index) => (
          <Button
            key={label}
            variant={index === 0 ? 'primary' : 'secondary'}
            label={`+ ${label}`}
            repeats
            onPress={() => log({ date, ...drink }, `${foodLibrary.popularAdded}: ${label}`)}
            style={{ flexGrow: 1, alignSelf: 'auto' }}
          />
        ))}
      </Row>
      <Txt variant="caption" tone="muted">
        {hydration.containerNote}
      </Txt>
    </Stack>
  );
}

function DrinkList({ day: { date, beverages } }: { day: JournalDay }) {
  const { store, session, timeZone } = useApp();
  const { common, hydration } = he;
  const { colors } = useTheme();
  const remove = (id: string, name: string) =>
    removeBeverage(store, session.ownerId, id, timeZone)
      .then(() => system.announce(`${common.deleted}: ${name}`))
      .catch(logFailure('deleting a drink'));
  return (
    <Card style={{ paddingVertical: space.sm }}>
      {beverages.map(({ id, at, beverageType, volumeMl, linkedMealItemId }, index) => {
        const name = `${hydration.type[beverageType]} ${formatNumber(volumeMl)} ${common.ml}`;
        const time = timeEaten({ at, date }, timeZone);
        return (
          <Fragment key={id}>
            {index > 0 ? <Divider /> : null}
            <ListRow
              title={name}
              subtitle={[...time, ...(linkedMealItemId ? [hydration.linkedToMeal] : [])].join(
                ' · ',
              )}
              leading={<WaterIcon color={colors.domainWater} />}
              trailing={
                <Chip
                  tone="danger"
                  label={common.delete}
                  accessibilityLabel={[common.delete, name, ...time].join(', ')}
                  onPress={() => remove(id, name)}
                />
              }
            />
          </Fragment>
        );
      })}
    </Card>
  );
}
