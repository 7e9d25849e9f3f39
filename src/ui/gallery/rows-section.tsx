/*
 * Shows list rows, toggles, a segmented control, a time wheel, text fields, badges and avatars.
 * Three independent pieces of state let one toggle, the period and the time respond to input. The
 * remaining samples have fixed values, and their handlers do nothing.
 */
import { useState } from 'react';
import { Card } from '../card';
import { LockIcon, MoonIcon } from '../icons';
import { Divider, Row } from '../layout';
import { ListRow, Segmented, ToggleRow } from '../rows';
import { Avatar, Badge } from '../states';
import { Txt } from '../text';
import { TextField } from '../text-field';
import { TimeWheel } from '../time-wheel';
import { Section } from './section';

/**
 * Two of the toggles use this with a literal `value`, so pressing them leaves the value they are
 * given unchanged.
 */
const nothing = () => undefined;

/**
 * The samples differ on purpose: the version row has no `onPress` while its neighbours do, and the
 * toggles cover on, off and disabled. One text field starts with a value, the other with just a
 * placeholder. Badges come with and without an icon, and one avatar name has extra spaces around
 * and between its words.
 */
export function RowsSection() {
  const [on, setOn] = useState(true);
  // Has to equal the `value` of one of the options below, or none of them matches; `week` is the
  // one for 7 days.
  const [period, setPeriod] = useState('week');
  // Hour and minute are kept in one object because the wheel reports both in a single call.
  // Replacing them together means a new hour is not combined with an old minute.
  const [time, setTime] = useState({ hour: 7, minute: 0 });
  return (
    <Section title="שורות ובחירה">
      <Card>
        <ListRow
          title="השינה שלי"
          subtitle="7 שעות ו-40 דקות בלילה האחרון"
          leading={<MoonIcon />}
          onPress={nothing}
        />
        <Divider />
        <ListRow
          title="נועה כהן"
          subtitle="9,120 צעדים היום"
          leading={<Avatar name="נועה כהן" ring />}
          trailing={<Badge label="מקום 1" tone="success" icon="✓" />}
          onPress={nothing}
        />
        <Divider />
        <ListRow title="גרסה" trailing={<Txt tone="muted">1.0.0</Txt>} leading={<LockIcon />} />
        <Divider />
        <ListRow danger title="מחיקת החשבון" onPress={nothing} />
        <Divider />
        <ToggleRow
          title="תזכורת לשתות"
          subtitle="רק בשעות שאינן שעות שקט"
          value={on}
          onValueChange={setOn}
        />
        <Divider />
        <ToggleRow title="תזכורת לזוז" value={false} onValueChange={nothing} />
        <Divider />
        <ToggleRow disabled title="אין הרשאה להתראות" value onValueChange={nothing} />
      </Card>
      <Segmented
        accessibilityLabel="תקופה"
        value={period}
        onChange={setPeriod}
        options={[
          { value: 'week', label: '7 ימים' },
          { value: 'month', label: '30 ימים' },
          { value: 'quarter', label: '90 ימים' },
        ]}
      />
      <TimeWheel
        hour={time.hour}
        minute={time.minute}
        hourLabel="שעות"
        minuteLabel="דקות"
        onChange={(hour, minute) => setTime({ hour, minute })}
      />
      <TextField label="שם" defaultValue="נועה כהן" />
      <TextField label="יעד צעדים" placeholder="למשל 8,000" />
      <Row wrap>
        <Badge label="דמו" tone="demo" />
        <Badge label="ממתין" icon="⟳" />
        <Badge label="מעודכן" tone="success" icon="✓" />
        <Badge label="חלקי" tone="warning" />
        <Badge label="חדש" tone="info" />
        <Badge label="נכשל" tone="danger" />
      </Row>
      <Row>
        <Avatar name="נועה" size={32} />
        <Avatar name="  אורי   בן דוד" />
        <Avatar name="מיכל לוי" size={56} ring />
        <Avatar name="" />
      </Row>
    </Section>
  );
}
