/**
 * Milliseconds since some moment in the past. They pass evenly, also when somebody changes the
 * phone's clock; they may stand still while the phone sleeps.
 */
export type SteadyTime = () => number;
