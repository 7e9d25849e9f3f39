import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsSmoker } from '@/profile/use-is-smoker';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import {
  acknowledgePress,
  fontSize,
  lineHeight,
  Pressable,
  Row,
  radius,
  space,
  Txt,
  useTextGrowth,
  useTheme,
  withAlpha,
} from '@/ui';
import { ALL_SECTIONS, type NavSection, navigationTabForRoute, tabsForProfile } from './sections';

/** Handlers of the tabs. Their identity is stable, so that navigation does not render every tab. */
function usePresses(bar: BottomTabBarProps) {
  const latest = useLatest(bar);
  const [presses] = useState(() => {
    const keyOf = (name: string) => latest().state.routes.find((route) => route.name === name)?.key;
    return {
      press(name: string) {
        acknowledgePress();
        const { state, descriptors, emitter } = latest();
        const focused = state.routes[state.index]?.key;
        const target = keyOf(name);
        const event = emitter.emit({ type: 'tabPress', target, canPreventDefault: true });
        if (!focused || target === focused || event.defaultPrevented) return;
        // `dispatchSync` navigates at once; the router's own action first renders everything again.
        descriptors[focused]?.navigation.dispatchSync({ type: 'NAVIGATE', payload: { name } });
      },
      longPress(name: string) {
        latest().emitter.emit({ type: 'tabLongPress', target: keyOf(name) });
      },
    };
  });
  return presses;
}

/** The bottom bar: all sections in two rows of tabs. */
export function OvraTabBar(bar: BottomTabBarProps) {
  const { profile } = useApp();
  const smokes = useIsSmoker();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { press, longPress } = usePresses(bar);
  const active = navigationTabForRoute(bar.state.routes[bar.state.index]?.name);

  return (
    <View style={{ backgroundColor: colors.bg }}>
      <View
        role="tablist"
        style={[
          styles.bar,
          {
            backgroundColor: colors.surface,
            borderColor: colors.border,
            paddingBottom: Math.max(bottom, 6),
          },
        ]}
      >
        {tabsForProfile(smokes ? profile?.flags : null).map((row) => (
          <Row key={row[0]} gap={1} align="stretch">
            {ALL_SECTIONS.filter(({ tabName }) => row.includes(tabName)).map((section) => (
              <Tab
                key={section.key}
                section={section}
                active={section.tabName === active}
                onPress={press}
                onLongPress={longPress}
              />
            ))}
          </Row>
        ))}
      </View>
    </View>
  );
}

type TabProps = {
  section: NavSection;
  active: boolean;
  onPress: (tabName: string) => void;
  onLongPress: (tabName: string) => void;
};

const MOST_GROWTH = 1.25;
// On narrower phones, the longest word would be cut at that growth.
const WIDTH = 360;

function Tab({ section, active, onPress, onLongPress }: TabProps) {
  const { tabName, label, Icon } = section;
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const growth = useTextGrowth(MOST_GROWTH * Math.min(1, width / WIDTH));
  const color = active ? colors.action : colors.textMuted;
  const background = (held: boolean) => {
    if (active) return colors.actionAlt;
    return held ? withAlpha(colors.action, 0.12) : 'transparent';
  };
  return (
    <Pressable
      role="tab"
      aria-label={label}
      aria-selected={active}
      testID={`tab-${tabName}`}
      android_ripple={{ color: withAlpha(colors.action, 0.16) }}
      onPress={() => onPress(tabName)}
      onLongPress={() => onLongPress(tabName)}
      style={({ pressed }) => [
        styles.tab,
        { backgroundColor: background(pressed), opacity: pressed ? 0.72 : 1 },
      ]}
    >
      <Icon size={19} color={color} filled={active} />
      <Txt
        variant="tiny"
        weight={active ? 'bold' : 'medium'}
        align="center"
        numberOfLines={2}
        allowFontScaling={false}
        style={[
          styles.label,
          { color, fontSize: fontSize.tiny * growth, lineHeight: lineHeight.tiny * growth },
        ]}
      >
        {label}
      </Txt>
      <View
        style={[styles.indicator, { backgroundColor: colors.action, width: active ? 13 : 0 }]}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    maxWidth: 760,
    alignSelf: 'center',
    gap: 1,
    paddingHorizontal: 3,
    paddingTop: space.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopStartRadius: radius.lg,
    borderTopEndRadius: radius.lg,
  },
  tab: {
    flex: 1,
    minWidth: 48,
    minHeight: 55,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 1,
    paddingHorizontal: 1,
    paddingVertical: 3,
    borderRadius: radius.md,
  },
  label: { width: '100%', flexShrink: 1 },
  indicator: { height: 2, borderRadius: 2 },
});
