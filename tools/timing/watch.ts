/** Runs inside the page, where the moment of drawing can be measured. */

let pressedAt = 0;
addEventListener(
  'click',
  (event) => {
    pressedAt = event.timeStamp;
  },
  true,
);

/** Ignores screens in the background, which stay mounted. */
function isSeen(text: string): boolean {
  const texts = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const { textContent, parentElement } = texts.currentNode;
    if (textContent?.includes(text) && !parentElement?.closest('[inert]')) return true;
  }
  return false;
}

const PATIENCE_MS = 30_000;

/** Rejects after a while, since a benchmark's page is not visible. */
function untilDrawn(isThere: () => boolean, awaited: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const end = performance.now() + PATIENCE_MS;
    // Checks right before a frame is drawn, and resolves right after it, before other tasks run.
    const look = () => {
      if (isThere()) void scheduler.postTask(resolve, { priority: 'user-blocking' });
      else if (performance.now() < end) requestAnimationFrame(look);
      else reject(new Error(`Waited in vain until ${awaited}`));
    };
    requestAnimationFrame(look);
  });
}

/** In ms since the navigation started. */
export async function untilSeen(text: string): Promise<number> {
  await untilDrawn(() => isSeen(text), `"${text}" is there`);
  return performance.now();
}

/** In ms since the press. Call it before the press. */
export async function fromPressUntilSeen(text: string): Promise<number> {
  return (await untilSeen(text)) - pressedAt;
}

/** The same, until a text disappears. */
export async function fromPressUntilChanged(text: string): Promise<number> {
  await untilDrawn(() => !isSeen(text), `"${text}" is gone`);
  return performance.now() - pressedAt;
}

/** In ms from a key until the next drawn frame. Call it before the key. */
export function fromKeyUntilDrawn(): Promise<number> {
  return new Promise((resolve) => {
    const answer = (event: Event) =>
      requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - event.timeStamp)));
    addEventListener('input', answer, { capture: true, once: true });
  });
}

/** The longest time between two frames during so many ms. Without delays it is 17 ms. */
export function longestFrame(during: number): Promise<number> {
  return new Promise((resolve) => {
    const end = performance.now() + during;
    let longest = 0;
    let last = Number.POSITIVE_INFINITY;
    const look = (now: number) => {
      longest = Math.max(longest, now - last);
      last = now;
      if (now < end) requestAnimationFrame(look);
      else resolve(longest);
    };
    requestAnimationFrame(look);
  });
}
