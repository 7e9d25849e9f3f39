/*
 * Shows the state view for different kinds of state and the banner in its tones. Loading and error
 * are written out because they need props of their own; the other kinds and the tones come from
 * two lists.
 */
import { Card } from '../card';
import { Banner, type StateKind, StateView } from '../states';
import { Section } from './section';

const nothing = () => undefined;

/**
 * Each entry is spread into `StateView`, so its field names must be that component's props.
 * `state` is also the React key, so a kind may appear only once.
 */
const STATES: { state: StateKind; title: string; body: string }[] = [
  { state: 'empty', title: 'עוד אין כאן ארוחות', body: 'הארוחה הראשונה שתצולם תופיע כאן.' },
  { state: 'partial', title: 'יש רק חלק מהנתונים', body: 'שני לילות בשבוע הזה לא נמדדו.' },
  { state: 'offline', title: 'אין חיבור', body: 'מה שנרשם נשמר ויישלח כשיחזור החיבור.' },
  { state: 'permission', title: 'צריך הרשאה', body: 'כדי לספור צעדים צריך לאשר גישה לתנועה.' },
  { state: 'syncPending', title: 'ממתין לסנכרון', body: 'שתי רשומות עוד לא נשלחו.' },
  { state: 'success', title: 'הכול נשמר', body: 'אפשר לסגור את המסך.' },
];

/**
 * `as const` keeps the literal types that the banner's `tone` is checked against. The last banner
 * passes no tone and shows the default.
 */
const TONES = ['info', 'success', 'warning', 'danger', 'demo', 'neutral'] as const;

export function StatesSection() {
  return (
    <Section title="מצבים והודעות">
      <Card>
        <StateView compact state="loading" title="רגע, טוענים" />
      </Card>
      <StateView
        state="error"
        title="היומן לא נטען"
        body="לא הצלחנו לקרוא את היום הזה. מה שנשמר לא אבד, ואפשר לנסות שוב."
        actionLabel="ניסיון חוזר"
        onAction={nothing}
        secondaryLabel="חזרה"
        onSecondary={nothing}
      />
      {STATES.map((state) => (
        <StateView key={state.state} {...state} />
      ))}
      {TONES.map((tone) => (
        <Banner
          key={tone}
          tone={tone}
          title={`הודעה: ${tone}`}
          body="שורה שמסבירה מה קרה ומה אפשר לעשות."
        />
      ))}
      <Banner title="יש גרסה חדשה" actionLabel="לעדכון" onAction={nothing} />
    </Section>
  );
}
