import { type RefObject, useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';

const results = {
  filled: 'הנתונים נוספו.',
  signedOut: 'קודם נכנסים לחשבון באפליקציה.',
  newcomer: 'קודם עונים באפליקציה על שאלות הפתיחה.',
  failed: 'הנתונים לא נוספו. אם האפליקציה פתוחה גם בלשונית אחרת, סוגרים אותה שם ומנסים שוב.',
};

type ExampleDataProps = { page: RefObject<HTMLIFrameElement | null>; phone: PretendPhone | null };

/** Fills the record, so that a newcomer sees the application in use. */
export function ExampleData({ page, phone }: ExampleDataProps) {
  const [isFilling, setFilling] = useState(false);
  const [result, setResult] = useState<keyof typeof results | null>(null);
  const fill = async () => {
    if (!phone) return;
    setFilling(true);
    setResult(null);
    try {
      // Loaded on demand: it is many times larger than the rest of the frame.
      const { fillRecord } = await import('./fill-record');
      const filled = await fillRecord(phone);
      if (filled === 'filled') page.current?.contentWindow?.location.reload();
      setResult(filled);
    } catch (error) {
      console.error(error);
      setResult('failed');
    }
    setFilling(false);
  };
  return (
    <section>
      <h2>נתוני דוגמה</h2>
      <div className="card">
        <p>
          כך נראית האפליקציה אחרי שלושה שבועות של שימוש: צעדים, שינה, ארוחות, משקל ועוד. מה שכבר
          רשמת נשאר.
        </p>
        <button type="button" className="strong" disabled={!phone || isFilling} onClick={fill}>
          {isFilling ? 'רגע, ממלאים…' : 'מילוי הנתונים'}
        </button>
        {result && <p role="status">{results[result]}</p>}
      </div>
    </section>
  );
}
