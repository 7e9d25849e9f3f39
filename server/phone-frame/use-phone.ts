import { type RefObject, useEffect, useReducer, useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';

/** The phone behind the application's page; null until the page has loaded. */
export function usePhone(page: RefObject<HTMLIFrameElement | null>): PretendPhone | null {
  const [phone, setPhone] = useState<PretendPhone | null>(null);
  const [, redraw] = useReducer((count: number) => count + 1, 0);

  useEffect(() => {
    // Every reload of the page brings a new phone, and nothing tells when its code has run.
    const readPhone = () => setPhone(page.current?.contentWindow?.pretendPhone ?? null);
    const polling = setInterval(readPhone, 250);
    return () => clearInterval(polling);
  }, [page]);

  useEffect(() => phone?.subscribe(redraw), [phone]);

  return phone;
}
