/*
 * Shows cards, buttons, chips, choice marks and a section header in their variants. The favourites
 * chip is the one control with state; the others get a handler without effect, or none. Variants
 * that differ in a single prop are drawn from short inline lists, and the rest are written out.
 */
import { useState } from 'react';
import { Button } from '../button';
import { Card } from '../card';
import { Chip } from '../chip';
import { ChoiceMark } from '../choice-mark';
import { CameraIcon, HeartIcon } from '../icons';
import { Row, Stack } from '../layout';
import { SectionHeader } from '../section-header';
import { Txt } from '../text';
import { useTheme } from '../theme';
import { Section } from './section';

/**
 * Given to controls that should be pressable here without changing anything. The outlined card
 * gets no handler at all, which shows the plain form beside the pressable one.
 */
const nothing = () => undefined;

/**
 * Text on a coloured card needs the tone that belongs to that surface, such as `onBrand` on
 * `brand`. Icons need the same care: `CameraIcon` falls back to the theme's `text` colour, so the
 * button's `onAction` colour is passed to it by hand.
 */
export function ControlsSection() {
  const { colors } = useTheme();
  // Starts as true, so the selected form is seen first. The same flag sets the chip's selection
  // and the heart's filling and colour, which must change together: a press turns the filled
  // `onAction` heart into an outline in `text`.
  const [favourite, setFavourite] = useState(true);
  // The loading and disabled buttons have no handler and share their row equally through `flex:
  // 1`. In the inline lists, `as const` keeps each entry a literal type, so a misspelt tone or
  // role fails type checking. Each role is drawn both selected and unselected.
  return (
    <Section title="כרטיסים, כפתורים ותגיות">
      <Card onPress={nothing} accessibilityLabel="כרטיס לחיץ">
        <Txt weight="bold">כרטיס לחיץ</Txt>
        <Txt variant="bodySm" tone="muted">
          הכרטיס כולו הוא כפתור אחד
        </Txt>
      </Card>
      <Card variant="outline">
        <Txt>מתאר בלבד</Txt>
      </Card>
      <Card variant="brand">
        <Txt tone="onBrand" weight="bold">
          משטח המותג
        </Txt>
        <Txt tone="onBrandMuted" variant="bodySm">
          טקסט משני עליו
        </Txt>
      </Card>
      <Card variant="accent">
        <Txt tone="onAccent">הדגשה שקטה</Txt>
      </Card>
      <Card variant="action">
        <Txt tone="onBrandAccent">הזמנה לפעולה</Txt>
      </Card>
      <Stack>
        <Button
          size="lg"
          label="צילום ארוחה"
          icon={<CameraIcon color={colors.onAction} />}
          onPress={nothing}
        />
        <Button label="שמירה" onPress={nothing} />
        <Button variant="accent" label="המשך האימון" onPress={nothing} />
        <Button variant="secondary" label="לבדיקת הסיכום" onPress={nothing} />
        <Button variant="ghost" label="אחר כך" onPress={nothing} />
        <Button variant="danger" label="מחיקת הנתונים" onPress={nothing} />
        <Row>
          <Button loading label="שומרים" style={{ flex: 1 }} />
          <Button disabled label="לא זמין" style={{ flex: 1 }} />
        </Row>
        <Button fullWidth={false} variant="secondary" label="ברוחב הטקסט" onPress={nothing} />
      </Stack>
      <Row wrap>
        <Chip
          label="המועדפים שלי"
          selected={favourite}
          icon={
            <HeartIcon
              size={16}
              filled={favourite}
              color={favourite ? colors.onAction : colors.text}
            />
          }
          onPress={() => setFavourite(!favourite)}
        />
        <Chip label="עד 10 דקות" onPress={nothing} />
        <Chip label="כיסא" onPress={nothing} />
      </Row>
      <Row wrap>
        {(['default', 'accent', 'info', 'success', 'warning', 'danger'] as const).map((tone) => (
          <Chip key={tone} label={tone} tone={tone} />
        ))}
      </Row>
      <Row wrap gap={16}>
        {(['radio', 'checkbox'] as const).map((role) => (
          <Row key={role}>
            <ChoiceMark role={role} selected />
            <ChoiceMark role={role} selected={false} />
          </Row>
        ))}
      </Row>
      <SectionHeader
        title="האימונים לבחירה"
        subtitle="12 אימונים מתאימים"
        action="הצגת הכול"
        onAction={nothing}
      />
    </Section>
  );
}
