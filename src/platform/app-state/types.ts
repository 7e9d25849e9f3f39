/** "unknown" until the system has reported a state; treat it as active. */
export type AppStateName = 'active' | 'inactive' | 'background' | 'unknown';

export type AppStateFacility = {
  current(): AppStateName;
  /** Returns a function that stops listening. */
  subscribe(listener: (state: AppStateName) => void): () => void;
};
