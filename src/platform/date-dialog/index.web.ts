import type { DateDialog } from './types';

/** A browser shows its calendar only beside a field: this one is never seen, and used again. */
let field: HTMLInputElement | undefined;

function hiddenField(): HTMLInputElement {
  const input = document.createElement('input');
  input.type = 'date';
  input.tabIndex = -1;
  input.ariaHidden = 'true';
  input.style.cssText = 'position: fixed; top: 25%; inset-inline-start: 50%; width: 0; opacity: 0';
  document.body.append(input);
  return input;
}

export const dateDialog: DateDialog = {
  open(day, last, onChoose) {
    field ??= hiddenField();
    field.max = last;
    field.value = day;
    field.onchange = () => {
      const chosen = field?.value;
      // Typing can go past what the calendar offers.
      if (chosen && chosen <= last) onChoose(chosen);
    };
    field.showPicker();
  },
};
