/*
 * Shows the daily energy estimated from the user's profile, with a note and a button that opens an
 * explanation of the method. The estimate sits in a wrapper that has a text to show instead of
 * numbers. It ends in one of three ways: a sentence if the person is out of scope, a way to the
 * profile form if details are missing, or the amounts.
 */
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { buildSettings } from '@/platform/build-settings';
import { system } from '@/platform/system';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useOpenOwn } from '@/screen/use-open-own';
import { Banner, Button, Card, Row, Stack, space, Txt } from '@/ui';
import { estimateDailyEnergy } from './daily-energy';

/** The estimated energy for keeping or reducing the weight. */
export function EnergyCard() {
  const { states, today, weightTracking } = he;
  // Runs only on a press. If opening the address fails, a banner appears below the button and the
  // rest of the card stays.
  const { run, failure } = useAction(() => system.openAddress(buildSettings.ENERGY_METHOD_URL));
  return (
    <Card>
      <Stack>
        <Txt variant="h3" weight="bold">
          {weightTracking.energyTitle}
        </Txt>
        <HideableNumbers instead={<Txt>{today.weightHidden}</Txt>}>
          <Estimate />
        </HideableNumbers>
        <Txt variant="caption" tone="muted">
          {weightTracking.energyNote}
        </Txt>
        <Button variant="ghost" label={weightTracking.energyMethod} onPress={() => run()} />
        {failure ? <Banner tone="warning" title={states.errorTitle} /> : null}
      </Stack>
    </Card>
  );
}

function Estimate() {
  const { profile } = useApp();
  const { weightTracking } = he;
  // Called before the early returns, because React needs the same hooks at each render.
  const openOwn = useOpenOwn();
  const estimate = estimateDailyEnergy(profile);
  if (estimate.status === 'outside-scope') return <Txt>{weightTracking.energyOutsideScope}</Txt>;
  if (estimate.status === 'missing-details') {
    return (
      <>
        <Txt>{weightTracking.energyMissing}</Txt>
        <Button
          variant="secondary"
          label={weightTracking.editProfile}
          onPress={() => openOwn('/profile/edit')}
        />
      </>
    );
  }
  // The returns above leave only the ready result, which has the amounts. Both ends of the range
  // are set or null together: 2200 gives 1700 to 1900, and null gives a sentence in place of the
  // range.
  const { maintenanceKcal, gradualLossLowKcal: low, gradualLossHighKcal: high } = estimate;
  return (
    <>
      <Energy label={weightTracking.maintenance} amount={formatNumber(maintenanceKcal)} />
      {low && high ? (
        <Energy
          label={weightTracking.gradualLoss}
          amount={`${formatNumber(low)} ${weightTracking.rangeTo} ${formatNumber(high)}`}
        />
      ) : (
        <Txt variant="bodySm">{weightTracking.energyNoLoss}</Txt>
      )}
    </>
  );
}

/**
 * Takes the amount as finished text, so that it can be one number or a range, with the unit added
 * once at the end.
 */
function Energy({ label, amount }: { label: string; amount: string }) {
  const { energyUnit } = he.weightTracking;
  return (
    <Row wrap justify="space-between" gap={space.xs}>
      <Txt tone="muted">{label}</Txt>
      <Txt weight="bold">{`${amount} ${energyUnit}`}</Txt>
    </Row>
  );
}
