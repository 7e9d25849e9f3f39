import { useIsFocused, useLocalSearchParams, useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { useCameraAllowed } from '@/permissions/use-camera-allowed';
import { BarcodeCamera } from '@/platform/camera';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { Banner, Button, Card, radius, Screen, Stack, space, TextField, Txt, useTheme } from '@/ui';
import { type MealRouteParams, mealRoute, readMealContext } from './meal-address';
import { normalizeFoodBarcode } from './products/products';

const MAX_DIGITS = 18;
const MIN_DIGITS = 4;

/** The food library's path with the barcode, and the meal for which the scanner was opened. */
export function buildFoodBarcodeReturnHref(
  barcode: string,
  params: MealRouteParams,
  today: DateKey,
): string {
  return mealRoute('/food', { barcode, ...readMealContext(params, today) });
}

/** Reads a barcode with the camera or from a text field, and looks it up in the food library. */
export function FoodBarcodeScreen() {
  const { today } = useApp();
  const { foodLibrary } = he;
  const { colors, size } = useTheme();
  const router = useRouter();
  const params = useLocalSearchParams<MealRouteParams>();
  const [typed, setTyped] = useState('');
  const [isInvalid, setInvalid] = useState(false);
  // A ref, since the camera reports the same code again before the next render.
  const isDone = useRef(false);

  function accept(text: string) {
    if (isDone.current) return;
    const code = normalizeFoodBarcode(text);
    setInvalid(code === null);
    if (!code) return;
    isDone.current = true;
    // Returns to the open library, which keeps its basket, instead of opening another one.
    router.dismissTo(buildFoodBarcodeReturnHref(code, params, today));
  }

  return (
    <Screen>
      <SubScreenHeader title={foodLibrary.scanTitle} subtitle={foodLibrary.scanSubtitle} />
      <Stack gap={space.xxl}>
        <CameraArea onBarcode={accept} />
        <Card>
          <Stack>
            <Txt weight="bold">{foodLibrary.manualBarcode}</Txt>
            <TextField
              label={foodLibrary.barcodePlaceholder}
              placeholder={foodLibrary.barcodePlaceholder}
              inputMode="numeric"
              value={typed}
              onChangeText={(text) => {
                setTyped(text.replace(/\D/g, '').slice(0, MAX_DIGITS));
                setInvalid(false);
              }}
              style={[{ fontSize: size('body') }, isInvalid && { borderColor: colors.danger }]}
            />
            {isInvalid ? (
              <Txt variant="caption" tone="danger" role="alert">
                {foodLibrary.barcodeInvalid}
              </Txt>
            ) : null}
            <Button
              label={foodLibrary.searchAction}
              disabled={typed.length < MIN_DIGITS}
              onPress={() => accept(typed)}
            />
          </Stack>
        </Card>
      </Stack>
    </Screen>
  );
}

/** The camera's picture, or a link to the permissions screen. */
function CameraArea({ onBarcode }: { onBarcode: (text: string) => void }) {
  const { foodLibrary, permissionsHub, states } = he;
  const { colors } = useTheme();
  const router = useRouter();
  const isFocused = useIsFocused();
  const isAllowed = useCameraAllowed();
  if (isAllowed === undefined) {
    return (
      <Card>
        <Txt>{states.loadingTitle}</Txt>
      </Card>
    );
  }
  if (!isAllowed) {
    return (
      <Card>
        <Stack>
          <Banner title={foodLibrary.scanPermission} />
          <Button
            label={permissionsHub.title}
            onPress={() => router.push('/settings/permissions')}
          />
        </Stack>
      </Card>
    );
  }
  return (
    <View style={[styles.camera, { borderColor: colors.border }]}>
      {isFocused ? <BarcodeCamera onBarcode={onBarcode} /> : null}
      <View style={[styles.aim, { borderColor: colors.action }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  camera: {
    height: 320,
    overflow: 'hidden',
    borderRadius: radius.xl,
    borderWidth: StyleSheet.hairlineWidth,
  },
  aim: {
    position: 'absolute',
    top: 105,
    start: 28,
    end: 28,
    height: 110,
    borderWidth: 3,
    borderRadius: radius.lg,
    pointerEvents: 'none',
  },
});
