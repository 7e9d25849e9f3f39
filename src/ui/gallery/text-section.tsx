/*
 * Shows the text variants and tones, amounts, a page introduction, the adaptive grid and the brand
 * artwork. Variants and tones come from two lists, each drawn by one loop inside the first card.
 * Nothing here has state; the theme is read for the colour of one icon.
 */
import { View } from 'react-native';
import { AdaptiveGrid } from '../adaptive-grid';
import { Amount } from '../amount';
import { Card } from '../card';
import { WorkoutIcon } from '../icons';
import { Divider, Row, Stack } from '../layout';
import { PageIntro } from '../page-intro';
import { type TextTone, Txt } from '../text';
import { useTheme } from '../theme';
import { WellnessArtwork } from '../wellness-artwork';
import { Wordmark } from '../wordmark';
import { Section } from './section';

/**
 * `as const` keeps each `variant` a literal that `Txt` can check, where a plain string would be
 * too wide. It is also the React key, so each variant is listed once.
 */
const VARIANTS = [
  { variant: 'mega', text: '8,432' },
  { variant: 'display', text: '7:40 שעות' },
  { variant: 'h1', text: 'בוקר טוב, נועה' },
  { variant: 'h2', text: 'הלילה שלך' },
  { variant: 'h3', text: 'עוד כוס מים ומגיעים ליעד' },
  { variant: 'body', text: 'היום הלכת יותר מהממוצע השבועי שלך, ועוד לא ערב.' },
  { variant: 'bodySm', text: 'נמדד בטלפון הזה, ונשמר רק בו.' },
  { variant: 'caption', text: 'עודכן לפני רגע' },
  { variant: 'tiny', text: '7 הימים האחרונים' },
] as const;

/**
 * Tones for coloured surfaces, such as `onBrand`, are shown in the controls section, on the cards
 * they belong to.
 */
const TONES: TextTone[] = ['default', 'muted', 'faint', 'info', 'success', 'warning', 'danger'];

export function TextSection() {
  const { colors } = useTheme();
  // `mega` alone is drawn in the black weight; the other variants are regular, so their sizes can
  // be compared. The amounts pair a large count with a count of 1, which shows the singular
  // wording too.
  return (
    <Section title="טקסט ומבנה">
      <Card>
        <Stack>
          {VARIANTS.map(({ variant, text }) => (
            <Txt key={variant} variant={variant} weight={variant === 'mega' ? 'black' : 'regular'}>
              {text}
            </Txt>
          ))}
          <Divider />
          <Row wrap gap={16}>
            <Amount count={8432} of="steps" />
            <Amount count={1} of="days" />
          </Row>
          <Row wrap gap={16}>
            {TONES.map((tone) => (
              <Txt key={tone} tone={tone} weight="medium">
                {tone}
              </Txt>
            ))}
          </Row>
        </Stack>
      </Card>
      <PageIntro
        eyebrow="יום ג׳, 03.03.2026"
        title="האימון שלי"
        subtitle="בוחרים סגנון, רואים את התרגילים ומתחילים בליווי תנועה וטיימר."
        icon={<WorkoutIcon color={colors.onActionAlt} />}
      />
      <AdaptiveGrid minItemWidth={150}>
        <Card style={{ flexGrow: 1 }}>
          <Txt>כרטיס ברשת</Txt>
        </Card>
        <Card>
          <Txt>הרשת עוברת לטור אחד כשהטקסט גדל</Txt>
        </Card>
      </AdaptiveGrid>
      <View style={{ alignItems: 'center' }}>
        <Wordmark width={132} height={57} />
        <WellnessArtwork />
      </View>
    </Section>
  );
}
