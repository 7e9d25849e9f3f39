/** The colour of the icons: "light" for a dark theme. */
export type StatusBarProps = { content: 'light' | 'dark' };
