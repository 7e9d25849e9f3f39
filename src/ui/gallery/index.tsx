/*
 * Builds the gallery page and keeps its colour scheme and text scale in step with the address. The
 * settings go from the address into state and on to the theme; the two segmented controls send
 * changes back through `show`, which updates both. The sections take no props and depend on the
 * providers around them.
 */
import { type PropsWithChildren, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useFontsSettled } from '@/platform/fonts';
import { RightToLeft } from '@/platform/layout-direction';
import { Stack } from '../layout';
import { PageIntro } from '../page-intro';
import { Segmented } from '../rows';
import { Screen } from '../screen';
import { ThemeProvider } from '../theme';
import { readAddress, writeAddress } from './address';
import { ChartsSection } from './charts-section';
import { ControlsSection } from './controls-section';
import { FactsSection } from './facts-section';
import { IconsSection } from './icons-section';
import { RowsSection } from './rows-section';
import { StatesSection } from './states-section';
import { TextSection } from './text-section';

/**
 * A page with every component of the kit in its states, at `/gallery`. Features add theirs as
 * children.
 */
export function Gallery({ children }: PropsWithChildren) {
  // The function itself is passed, so the address is read for the first render only; afterwards
  // the state leads and the address follows.
  const [view, setView] = useState(readAddress);
  const fontsSettled = useFontsSettled();
  // Must stay below the hooks: returning before one of them would change their order between
  // renders.
  if (!fontsSettled) return null;

  // `change` holds only the setting that was picked, and the merge keeps the other. From system
  // and 1, `show({ scale: 1.5 })` writes `?scheme=system&scale=1.5`, which a reload reads back.
  const show = (change: Partial<typeof view>) => {
    const next = { ...view, ...change };
    writeAddress(next);
    setView(next);
  };
  // The scale is a number in the view but a string in the control, hence the conversions both
  // ways. A scale of 2 typed into the address still reaches the theme, though it matches none of
  // the options. Children are placed inside the theme, so they follow the same settings.
  return (
    <SafeAreaProvider>
      <RightToLeft>
        <ThemeProvider preference={view.scheme} textScale={view.scale}>
          <Screen maxWidth={720}>
            <PageIntro title="ערכת הרכיבים" subtitle="כל רכיב בכל מצב, כמו שהוא נראה באפליקציה." />
            <Stack>
              <Segmented
                accessibilityLabel="ערכת צבעים"
                value={view.scheme}
                onChange={(scheme) => show({ scheme })}
                options={[
                  { value: 'system', label: 'מערכת' },
                  { value: 'light', label: 'בהיר' },
                  { value: 'dark', label: 'כהה' },
                ]}
              />
              <Segmented
                accessibilityLabel="גודל טקסט"
                value={String(view.scale)}
                onChange={(scale) => show({ scale: Number(scale) })}
                options={['1', '1.15', '1.3', '1.5'].map((value) => ({ value, label: value }))}
              />
            </Stack>
            <TextSection />
            <ControlsSection />
            <RowsSection />
            <FactsSection />
            <ChartsSection />
            <StatesSection />
            <IconsSection />
            {children}
          </Screen>
        </ThemeProvider>
      </RightToLeft>
    </SafeAreaProvider>
  );
}
