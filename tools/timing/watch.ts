/** Runs inside the page: only there is it known when something has been drawn. */

let pressedAt = 0;
addEventListener(
  'click',
  (event) => {
    pressedAt = event.timeStamp;
  },
  true,
);

/** The screens behind the one in front stay in the page, without a use. */
function isSeen(text: string): boolean {
  const texts = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const { textContent, parentElement } = texts.currentNode;
    if (textContent?.includes(text) && !parentElement?.closest('[inert]')) return true;
  }
  return false;
}

const PATIENCE_MS = 30_000;

/** What never comes is told of: nobody can see a page that is waited for in vain. */
function untilDrawn(isThere: () => boolean, awaited: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const end = performance.now() + PATIENCE_MS;
    // Looks right before a frame is drawn, and answers right after: before the page goes on to what
    // it draws later.
    const look = () => {
      if (isThere()) void scheduler.postTask(resolve, { priority: 'user-blocking' });
      else if (performance.now() < end) requestAnimationFrame(look);
      else reject(new Error(`Waited in vain until ${awaited}`));
    };
    requestAnimationFrame(look);
  });
}

/** In ms since the page was asked for. */
export async function untilSeen(text: string): Promise<number> {
  await untilDrawn(() => isSeen(text), `"${text}" is there`);
  return performance.now();
}

/** In ms since the press; to be called before it. */
export async function fromPressUntilSeen(text: string): Promise<number> {
  return (await untilSeen(text)) - pressedAt;
}

/** The same, for a text that the press is to change. */
export async function fromPressUntilChanged(text: string): Promise<number> {
  await untilDrawn(() => !isSeen(text), `"${text}" is gone`);
  return performance.now() - pressedAt;
}

/** From a key until the page has answered it; to be called before it. */
export function fromKeyUntilDrawn(): Promise<number> {
  return new Promise((resolve) => {
    const answer = (event: Event) =>
      requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - event.timeStamp)));
    addEventListener('input', answer, { capture: true, once: true });
  });
}

/** The longest wait between two frames during so many ms: a screen draws one every 17. */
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
