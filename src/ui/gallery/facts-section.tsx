/*
 * Shows metrics, facts and labelled fields with fixed sample values. The period choice keeps its
 * selection in state, but the figures below do not depend on it.
 */
import { useState } from 'react';
import { Card } from '../card';
import { LabelledField } from '../labelled-field';
import { Row, Stack } from '../layout';
import { Metric } from '../metric';
import { MetricCard } from '../metric-card';
import { Fact, type Period, PeriodChoice } from '../rows';
import { ScreenBar } from '../screen-scroll';
import { Txt } from '../text';
import { Section } from './section';

export function FactsSection() {
  // Typed with the `Period` of the rows module, so the value and its setter fit `PeriodChoice`.
  const [period, setPeriod] = useState<Period>(7);
  // The second card gets null to show a missing value. Fields use `defaultValue`, so typed text
  // stays in them and is not read here. The row aligns to its end because one label is much
  // longer: if it wraps, the inputs still line up.
  return (
    <Section title="נתונים ושדות">
      <PeriodChoice accessibilityLabel="תקופה" value={period} onChange={setPeriod} />
      <MetricCard label="שינה בממוצע" note="לפי 5 לילות" value="7:05" />
      <MetricCard label="דופק במנוחה" value={null} />
      <Card>
        <Metric label="זמן מסך" value="2:40" caption="נמדד בטלפון הזה" />
      </Card>
      <Card>
        <Stack>
          <Fact name="נמדד" value="01.01.2027" />
          <Fact name="מצב" value="דורש בדיקה" tone="warning" />
          <LabelledField label="שם פרטי" defaultValue="נועה" />
          <Row align="flex-end">
            <LabelledField label="גובה (ס״מ)" defaultValue="168" />
            <LabelledField label="משקל (ק״ג), כפי שנמדד הבוקר" defaultValue="71.4" />
          </Row>
        </Stack>
      </Card>
      <ScreenBar>
        <Txt variant="caption" tone="muted" align="center">
          מה שעושים עכשיו עומד כאן, מתחת לדף.
        </Txt>
      </ScreenBar>
    </Section>
  );
}
