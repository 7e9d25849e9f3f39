import { buildSettings } from '@/platform/build-settings';
import { ApiError, type ApiErrorKind } from './api-error';
import { reportReachable } from './connection';

const DEFAULT_TIMEOUT_MS = 15_000;
/** Long, since a member list contains photos. Without a limit, a lost connection would never end. */
const BODY_TIMEOUT_MS = 120_000;

/** Options of every server call. */
export type CallOptions = {
  signal?: AbortSignal;
  /** Limit for the time until a response begins. */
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
    const expire = () => stop('timeout');
    let timer = setTimeout(expire, timeoutMs);
    signal?.addEventListener('abort', cancel);
    fetch(buildSettings.getApiBaseUrl() + path, { ...init, signal: controller.signal })
      .then(
        async (response) => {
          clearTimeout(timer);
          timer = setTimeout(expire, BODY_TIMEOUT_MS);
          reportReachable(true);
          return { status: response.status, content: await readContent(response) };
        },
        () => {
          if (!controller.signal.aborted) reportReachable(false);
          throw new ApiError('offline');
        },
      )
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(timer);
        signal?.removeEventListener('abort', cancel);
      });
  });
}

/** Null for an empty body, undefined if it is no valid JSON. */
async function readContent(response: Response): Promise<unknown> {
  if (response.status === 204) return null;
  try {
    const text = await response.text();
    return text.trim() === '' ? null : JSON.parse(text);
  } catch {
    return undefined;
  }
}
