import { buildSettings } from '@/platform/build-settings';
import { ApiError, type ApiErrorKind } from './api-error';
import { noteReached } from './connection';

const DEFAULT_TIMEOUT_MS = 15_000;
/** However it flows, an answer that takes so many times as long never ends. */
const LONGEST_ANSWER = 10;

/** What callers may choose for any call. */
export type CallOptions = {
  signal?: AbortSignal;
  /** How long the server may be silent. An answer that still flows may take its time. */
  timeoutMs?: number;
};

type Exchange = CallOptions & {
  /** Asked at the last moment before sending; false gives the call up. */
  beforeDispatch?: () => boolean;
};

/** One call and its whole answer, body included. */
export function exchange(
  path: string,
  init: RequestInit,
  { signal, timeoutMs = DEFAULT_TIMEOUT_MS, beforeDispatch }: Exchange,
): Promise<{ status: number; content: unknown }> {
  return new Promise((resolve, reject) => {
    if (signal?.aborted || beforeDispatch?.() === false) throw new ApiError('cancelled');
    const control = new AbortController();
    // Not every platform ends the reading of a body when its request is aborted: then it goes on
    // here, and its silence says nothing of the connection any more.
    const stop = (kind: ApiErrorKind) => {
      if (control.signal.aborted) return;
      if (kind === 'timeout') noteReached(false);
      reject(new ApiError(kind));
      control.abort();
    };
    const cancel = () => stop('cancelled');
    let silence: ReturnType<typeof setTimeout> | undefined;
    const heard = () => {
      clearTimeout(silence);
      silence = setTimeout(() => stop('timeout'), timeoutMs);
    };
    heard();
    const end = setTimeout(() => stop('timeout'), LONGEST_ANSWER * timeoutMs);
    signal?.addEventListener('abort', cancel);
    fetch(buildSettings.getApiBaseUrl() + path, { ...init, signal: control.signal })
      .then(
        async (response) => {
          heard();
          noteReached(true);
          return { status: response.status, content: await readContent(response, heard) };
        },
        () => {
          if (!control.signal.aborted) noteReached(false);
          throw new ApiError('offline');
        },
      )
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(silence);
        clearTimeout(end);
        signal?.removeEventListener('abort', cancel);
      });
  });
}

/** Undefined when there is no readable JSON, null when there is nothing to read. */
async function readContent(response: Response, heard: () => void): Promise<unknown> {
  if (response.status === 204) return null;
  try {
    const text = await readText(response, heard);
    return text.trim() === '' ? null : JSON.parse(text);
  } catch {
    return undefined;
  }
}

async function readText(response: Response, heard: () => void): Promise<string> {
  // Where a body cannot be read piece by piece, all of it has to come within the time.
  if (!response.body || typeof TextDecoder === 'undefined') return response.text();
  const decoder = new TextDecoder();
  const reader = response.body.getReader();
  let text = '';
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    heard();
    text += decoder.decode(piece.value, { stream: true });
  }
  return text + decoder.decode();
}
