/*
 * Offers a button that fills the signed-in person's record with example data, and says how it
 * went. After a successful fill it reloads the application's page, so that the application starts
 * again on the filled record.
 */
import { type RefObject, useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';

/**
 * The first three keys are the answers of `fillRecord`. "failed" stands for an error thrown on the
 * way.
 */
const results = {
  filled: 'הנתונים נוספו.',
  signedOut: 'קודם נכנסים לחשבון באפליקציה.',
  newcomer: 'קודם עונים באפליקציה על שאלות הפתיחה.',
  failed: 'הנתונים לא נוספו. אם האפליקציה פתוחה גם בלשונית אחרת, סוגרים אותה שם ומנסים שוב.',
};

type ExampleDataProps = { page: RefObject<HTMLIFrameElement | null>; phone: PretendPhone | null };

/** Fills the record, so that a newcomer sees the application in use. */
export function ExampleData({ page, phone }: ExampleDataProps) {
  // Until the page has reloaded, it is still the same phone.
  const [filling, setFilling] = useState<PretendPhone | null>(null);
  const [result, setResult] = useState<keyof typeof results | null>(null);
  // Compares phones instead of keeping a flag: once the reload brings another phone, the button is
  // free again without a reset. The check for null matters at the start, when both are null and
  // nothing is being filled.
  const isFilling = phone !== null && phone === filling;
  const fill = async () => {
    if (!phone) return;
    setFilling(phone);
    setResult(null);
    try {
      // Loaded on demand, since few starts need it.
      const { fillRecord } = await import('./fill-record');
      const answer = await fillRecord(phone);
      // Only a successful fill leaves `filling` set, since the reload ends it. The other answers
      // cause no reload, so it has to be cleared here.
      if (answer === 'filled') page.current?.contentWindow?.location.reload();
      else setFilling(null);
      setResult(answer);
    } catch (error) {
      console.error(error);
      setFilling(null);
      setResult('failed');
    }
  };
  return (
    <section>
      <h2>נתוני דוגמה</h2>
      <div className="card">
        <p>
          אחרי הכניסה לחשבון ושאלות הפתיחה אפשר למלא כאן שלושה שבועות של שימוש: צעדים, שינה, ארוחות,
          משקל ועוד. מה שכבר רשמת נשאר.
        </p>
        <button type="button" className="strong" disabled={!phone || isFilling} onClick={fill}>
          {isFilling ? 'רגע, ממלאים…' : 'מילוי הנתונים'}
        </button>
        {result && <p role="status">{results[result]}</p>}
      </div>
    </section>
  );
}
