/** "light" is light writing, for a dark application. */
export type StatusBarProps = { content: 'light' | 'dark' };
