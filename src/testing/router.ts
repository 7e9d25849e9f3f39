import { vi } from 'vitest';

/** Stands in for the router in tests: records where a screen wanted to go. */
export const router = {
  push: vi.fn(),
  replace: vi.fn(),
  navigate: vi.fn(),
  back: vi.fn(),
  dismissTo: vi.fn(),
  setParams: vi.fn(),
  canGoBack: vi.fn(() => true),
};

let params: Record<string, string> = {};
let pathname = '/';
let focused = true;

export function openAt(path: string, withParams: Record<string, string> = {}) {
  pathname = path;
  params = withParams;
}

export const useRouter = () => router;
export const usePathname = () => pathname;
export const useLocalSearchParams = () => params;
/** Whether the screen is the one in front; it learns of it when it is drawn again. */
export function setFocused(inFront: boolean) {
  focused = inFront;
}
export const useIsFocused = () => focused;
