import { type RefObject, useEffect, useReducer, useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';

/** The pretend phone of the application's page. Null until the page has loaded. */
export function usePhone(page: RefObject<HTMLIFrameElement | null>): PretendPhone | null {
  const [phone, setPhone] = useState<PretendPhone | null>(null);
  const [, redraw] = useReducer((count: number) => count + 1, 0);

  useEffect(() => {
    // Each reload of the page creates a new phone, without an event that could be awaited.
    const readPhone = () => setPhone(page.current?.contentWindow?.pretendPhone ?? null);
    const polling = setInterval(readPhone, 250);
    return () => clearInterval(polling);
  }, [page]);

  useEffect(() => phone?.subscribe(redraw), [phone]);

  return phone;
}
