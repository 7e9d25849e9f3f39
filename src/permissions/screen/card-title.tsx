import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { system } from '@/platform/system';
import { Row, space, Txt } from '@/ui';
import type { ShownState } from './use-phone-permissions';

type CardTitleProps = { title: string; state: ShownState; icon?: ReactNode; badge: ReactNode };

/**
 * Title and state of a permission. Moves the screen reader's focus here when the permission is
 * granted, since the button that had it disappears.
 */
export function CardTitle({ title, state, icon, badge }: CardTitleProps) {
  const line = useRef<ComponentRef<typeof View>>(null);
  const before = useRef(state);
  useEffect(() => {
    const wasMissing = before.current === 'ask' || before.current === 'blocked';
    before.current = state;
    if (wasMissing && state === 'granted' && line.current) system.focusOn(line.current);
  }, [state]);
  return (
    <View ref={line} accessible>
      <Row wrap justify="space-between">
        <Row gap={space.md} style={{ flexShrink: 1 }}>
          {icon}
          <Txt variant="h3" weight="bold" style={{ flexShrink: 1 }}>
            {title}
          </Txt>
        </Row>
        {badge}
      </Row>
    </View>
  );
}
