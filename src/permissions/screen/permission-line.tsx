import { type ComponentProps, type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { system } from '@/platform/system';
import { Disclosure } from '@/ui';
import type { ShownState } from './use-phone-permissions';

type PermissionLineProps = Omit<ComponentProps<typeof Disclosure>, 'ref'> & { state: ShownState };

/**
 * Names a permission and its state. Once it is given, the button that asked for it is gone: whoever
 * only hears the screen goes on from here, and hears that it worked.
 */
export function PermissionLine({ state, ...rest }: PermissionLineProps) {
  const line = useRef<ComponentRef<typeof View>>(null);
  const before = useRef(state);
  useEffect(() => {
    const wasMissing = before.current === 'ask' || before.current === 'blocked';
    before.current = state;
    if (wasMissing && state === 'granted' && line.current) system.focusOn(line.current);
  }, [state]);
  return <Disclosure ref={line} {...rest} />;
}
