/** Browsers render between two inputs. */
export const InputRendering = () => null;

export const noteInput = () => {};

export const useInput =
  <Input,>(handler: ((input: Input) => void) | null | undefined) =>
  (input: Input) =>
    handler?.(input);
