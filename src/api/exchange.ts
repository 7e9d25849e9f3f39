import { buildSettings } from '@/platform/build-settings';
import { ApiError, type ApiErrorKind } from './api-error';
import { reportReachable } from './connection';

const DEFAULT_TIMEOUT_MS = 15_000;
/** Limit for a whole response that keeps sending data, as a multiple of the timeout. */
const MAX_TIMEOUTS_PER_RESPONSE = 10;

/** Options of every server call. */
export type CallOptions = {
  signal?: AbortSignal;
  /** Limit for a pause without data. A response that keeps arriving may take longer. */
  timeoutMs?: number;
};

type Exchange = CallOptions & {
  /** Called right before sending; false cancels the call. */
  beforeDispatch?: () => boolean;
};

/** Sends a request and reads the whole response. Rejects with an `ApiError`. */
export function exchange(
  path: string,
  init: RequestInit,
  { signal, timeoutMs = DEFAULT_TIMEOUT_MS, beforeDispatch }: Exchange,
): Promise<{ status: number; content: unknown }> {
  return new Promise((resolve, reject) => {
    if (signal?.aborted || beforeDispatch?.() === false) throw new ApiError('cancelled');
    const controller = new AbortController();
    // Some platforms go on reading a body after its request was aborted. A later timeout must not
    // count as a lost connection then.
    const stop = (kind: ApiErrorKind) => {
      if (controller.signal.aborted) return;
      if (kind === 'timeout') reportReachable(false);
      reject(new ApiError(kind));
      controller.abort();
    };
    const cancel = () => stop('cancelled');
    let idleTimer: ReturnType<typeof setTimeout> | undefined;
    const resetIdleTimer = () => {
      clearTimeout(idleTimer);
      idleTimer = setTimeout(() => stop('timeout'), timeoutMs);
    };
    resetIdleTimer();
    const totalTimer = setTimeout(() => stop('timeout'), MAX_TIMEOUTS_PER_RESPONSE * timeoutMs);
    signal?.addEventListener('abort', cancel);
    fetch(buildSettings.getApiBaseUrl() + path, { ...init, signal: controller.signal })
      .then(
        async (response) => {
          resetIdleTimer();
          reportReachable(true);
          return { status: response.status, content: await readContent(response, resetIdleTimer) };
        },
        () => {
          if (!controller.signal.aborted) reportReachable(false);
          throw new ApiError('offline');
        },
      )
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(idleTimer);
        clearTimeout(totalTimer);
        signal?.removeEventListener('abort', cancel);
      });
  });
}

/** Null for an empty body, undefined if it is no valid JSON. */
async function readContent(response: Response, resetIdleTimer: () => void): Promise<unknown> {
  if (response.status === 204) return null;
  try {
    const text = await readText(response, resetIdleTimer);
    return text.trim() === '' ? null : JSON.parse(text);
  } catch {
    return undefined;
  }
}

async function readText(response: Response, resetIdleTimer: () => void): Promise<string> {
  // Without streaming, the whole body has to arrive within one timeout.
  if (!response.body || typeof TextDecoder === 'undefined') return response.text();
  const decoder = new TextDecoder();
  const reader = response.body.getReader();
  let text = '';
  for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
    resetIdleTimer();
    text += decoder.decode(chunk.value, { stream: true });
  }
  return text + decoder.decode();
}
