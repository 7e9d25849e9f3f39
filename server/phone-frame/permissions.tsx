/*
 * Draws one control for each phone permission and writes every choice straight back into the
 * phone's `permissions`. `Permissions` picks the names, from `only` or else all of them, and
 * `Permission` reads the current state while rendering. Neither keeps state of its own, so a
 * change shows up only when a parent renders them again.
 */
import type { PretendPhone } from '@/platform/pretend-phone';

type AllPermissions = ReturnType<PretendPhone['permissions']['all']>;
type PermissionName = keyof AllPermissions;

/** Permissions that are requested in a dialog. */
const inDialogs = {
  notifications: 'התראות',
  activity: 'פעילות גופנית',
  camera: 'מצלמה',
  microphone: 'מיקרופון',
  'health-connect': 'Health Connect',
  'health-connect-in-background': 'Health Connect ברקע',
} satisfies Partial<Record<PermissionName, string>>;

/** Permissions that are granted on a settings page. */
const inSettings = {
  'usage-access': 'גישה לנתוני שימוש',
  'battery-optimization': 'פעולה בלי מיטוב סוללה',
  'exact-alarms': 'שעונים ותזכורות',
} satisfies Partial<Record<PermissionName, string>>;

/**
 * Typed as a full record, so a permission that is in neither map above fails the type check here.
 */
const names: Record<PermissionName, string> = { ...inDialogs, ...inSettings };

/**
 * `whenAsked` is present just where the state is still `ask`; a settled state has no answer to
 * prepare.
 */
const choices = {
  granted: { label: 'מאושר', state: 'granted' },
  willGrant: { label: 'יאושר כשתבקש', state: 'ask', whenAsked: 'granted' },
  willRefuse: { label: 'יסורב כשתבקש', state: 'ask', whenAsked: 'ask' },
  willBlock: { label: 'ייחסם כשתבקש', state: 'ask', whenAsked: 'blocked' },
  blocked: { label: 'חסום', state: 'blocked' },
} as const;

type PermissionsProps = { phone: PretendPhone; only?: readonly PermissionName[] };

export function Permissions({ phone, only }: PermissionsProps) {
  const all = Object.keys(names) as PermissionName[];
  return (
    <div className="entries">
      {(only ?? all).map((name) => (
        <Permission key={name} name={name} phone={phone} />
      ))}
    </div>
  );
}

function Permission({
  name,
  phone: { permissions },
}: {
  name: PermissionName;
  phone: PretendPhone;
}) {
  const { state, whenAsked } = permissions.all()[name];
  // A settings page has a plain switch: turning it off goes back to `ask`, not to `blocked`.
  if (name in inSettings) {
    return (
      <label className="row">
        {names[name]}
        <input
          type="checkbox"
          checked={state === 'granted'}
          onChange={() => permissions.set(name, state === 'granted' ? 'ask' : 'granted')}
        />
      </label>
    );
  }
  const options = Object.entries(choices);
  // A leftover `whenAsked` is ignored for settled states. With state `ask` and answer `blocked`,
  // only `willBlock` matches.
  const isChosen = (choice: (typeof choices)[keyof typeof choices]) =>
    choice.state === state && (!('whenAsked' in choice) || choice.whenAsked === whenAsked);
  const choose = (key: string) => {
    const choice = options.find(([option]) => option === key)?.[1];
    if (!choice) return;
    permissions.set(name, choice.state);
    // For `willRefuse` the state becomes `ask`, and the next answer is set to `ask` too.
    if ('whenAsked' in choice) permissions.answerWith(name, choice.whenAsked);
  };
  return (
    <label className="row">
      {names[name]}
      <select
        value={options.find(([, choice]) => isChosen(choice))?.[0]}
        onChange={(event) => choose(event.target.value)}
      >
        {options.map(([key, { label }]) => (
          <option key={key} value={key}>
            {label}
          </option>
        ))}
      </select>
    </label>
  );
}
