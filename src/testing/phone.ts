import '@/platform/pretend-phone';

/** The pretend phone of the page in which a test runs. */
export function phone() {
  if (!window.pretendPhone) throw new Error('The page has no pretend phone');
  return window.pretendPhone;
}
