import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useCameraAllowed } from '@/permissions/use-camera-allowed';
import {
  AdaptiveGrid,
  Banner,
  Button,
  CameraIcon,
  Card,
  Divider,
  ScrollIntoView,
  Stack,
  StateView,
  Txt,
  useTheme,
} from '@/ui';
import type { MealCapture } from '../use-meal-capture';

export function WaysToEnter({ capture }: { capture: MealCapture }) {
  const { ai, journal, meal, uiJournal } = he;
  const { colors } = useTheme();
  const { isLive, lacksCamera, pickMealPhoto, enterByHand } = capture;
  return (
    <>
      <Card>
        <Stack>
          <View aria-hidden>
            <CameraIcon size={40} color={colors.domainFood} />
          </View>
          <Stack gap={0}>
            <Txt variant="h3" weight="bold">
              {meal.takePhoto}
            </Txt>
            <Txt variant="bodySm" tone="muted">
              {uiJournal.mealPhotoHint}
            </Txt>
          </Stack>
          <AdaptiveGrid minItemWidth={220}>
            <Button
              size="lg"
              label={meal.takePhoto}
              icon={<CameraIcon color={colors.onAction} />}
              onPress={() => pickMealPhoto('camera')}
            />
            <Button
              variant="secondary"
              label={meal.pickPhoto}
              onPress={() => pickMealPhoto('library')}
            />
          </AdaptiveGrid>
          <Divider />
          <Button variant="ghost" label={journal.manualMeal} onPress={enterByHand} />
        </Stack>
      </Card>
      <Banner
        tone={isLive ? 'info' : 'demo'}
        title={isLive ? meal.aiEstimate : meal.demoNotice}
        body={meal.aiEstimateBody}
      />
      <Txt variant="caption" tone="muted">
        {ai.noMedical}
      </Txt>
      {lacksCamera ? <CameraNeeded onManual={enterByHand} /> : null}
    </>
  );
}

/** Disappears as soon as the camera is allowed. */
function CameraNeeded({ onManual }: { onManual: () => void }) {
  const { journal, permissionsHub, states } = he;
  const router = useRouter();
  if (useCameraAllowed()) return null;
  return (
    <ScrollIntoView>
      <StateView
        state="permission"
        title={states.permissionTitle}
        body={states.permissionBody}
        actionLabel={journal.manualMeal}
        onAction={onManual}
        secondaryLabel={permissionsHub.title}
        onSecondary={() => router.push('/settings/permissions')}
      />
    </ScrollIntoView>
  );
}
