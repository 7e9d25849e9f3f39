import { vi } from 'vitest';

/** The mock of expo-router's `useRouter`. */
export const router = {
  push: vi.fn(),
  replace: vi.fn(),
  navigate: vi.fn(),
  back: vi.fn(),
  dismissTo: vi.fn(),
  setParams: vi.fn(),
  canGoBack: vi.fn(() => true),
  canDismiss: vi.fn(() => false),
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
/** Sets the result of `useIsFocused`. Takes effect with the next render. */
export function setFocused(isFocused: boolean) {
  focused = isFocused;
}
export const useIsFocused = () => focused;
