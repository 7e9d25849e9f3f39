import { Fragment } from 'react';
import { type Drink, useLogDrink } from '@/drinks/use-log-drink';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { timeEaten } from '@/meals/meal-time';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useLastRemoval } from '@/screen/use-last-removal';
import { removeBeverage } from '@/store/beverages';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import {
  Banner,
  Button,
  Card,
  Chip,
  Divider,
  ListRow,
  Row,
  ScreenBar,
  ScrollIntoView,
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

type DrinkRemoval = ReturnType<typeof useLastRemoval>;

export function DrinksSection({ day }: { day: JournalDay }) {
  const { common, uiJournal } = he;
  const { store, session, timeZone } = useApp();
  const removal = useLastRemoval((id) => removeBeverage(store, session.ownerId, id, timeZone));
  return (
    <Stack gap={space.lg}>
      <DrinksSummary day={day} />
      <QuickDrinks day={day} />
      <Stack>
        <SectionHeader title={uiJournal.drinksHistory} />
        {day.beverages.length === 0 ? (
          <StateView compact state="empty" title={uiJournal.noDrinks} />
        ) : (
          <DrinkList day={day} removal={removal} />
        )}
      </Stack>
      {removal.removed ? (
        <ScreenBar>
          <Banner
            isLive
            title={`${common.deleted}: ${removal.removed}`}
            actionLabel={common.undo}
            onAction={removal.undo}
          />
        </ScreenBar>
      ) : null}
    </Stack>
  );
}

function QuickDrinks({ day: { date } }: { day: JournalDay }) {
  const { settings } = useApp();
  const { foodLibrary, hydration, uiJournal } = he;
  const logDrink = useLogDrink();
  const { run: log, failure } = useAction(async (label: string, drink: Drink) => {
    await logDrink(drink);
    system.announce(`${foodLibrary.popularAdded}: ${label}`);
  });
  const cupMl = (settings.containers[0] ?? DEFAULT_CONTAINERS[0]).volumeMl;
  const drinks: [label: string, drink: Omit<Drink, 'date'>][] = [
    [`${hydration.addCup} ${formatNumber(cupMl)}`, {}],
    [hydration.addBottle, { container: BOTTLE }],
    [hydration.type.coffee, { beverageType: 'coffee' }],
  ];
  return (
    <Stack gap={space.sm}>
      <SectionHeader title={uiJournal.quickDrink} />
      <Row wrap>
        {drinks.map(([label, drink], index) => (
          <Button
            key={label}
            variant={index === 0 ? 'primary' : 'secondary'}
            label={`+ ${label}`}
            onPress={() => log(label, { date, ...drink })}
            style={{ flexGrow: 1, alignSelf: 'auto' }}
          />
        ))}
      </Row>
      {failure ? (
        <ScrollIntoView>
          <Banner tone="warning" title={he.common.notSaved} />
        </ScrollIntoView>
      ) : null}
      <Txt variant="caption" tone="muted">
        {hydration.containerNote}
      </Txt>
    </Stack>
  );
}

type DrinkListProps = { day: JournalDay; removal: DrinkRemoval };

function DrinkList({ day: { date, beverages }, removal }: DrinkListProps) {
  const { timeZone } = useApp();
  const { common, hydration, states } = he;
  const { colors } = useTheme();
  return (
    <Card style={{ paddingVertical: space.sm }}>
      {removal.hasFailed ? <Banner tone="warning" title={states.errorTitle} /> : null}
      {beverages.map(({ id, at, beverageType, volumeMl, linkedMealItemId, timezone }, index) => {
        const name = `${hydration.type[beverageType]} ${formatNumber(volumeMl)} ${common.ml}`;
        const time = timeEaten({ at, date, timezone }, timeZone);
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
                  onPress={() => removal.remove(id, name)}
                />
              }
            />
          </Fragment>
        );
      })}
    </Card>
  );
}
