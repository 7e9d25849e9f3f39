import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { system } from '@/platform/system';
import { Row, space, Txt } from '@/ui';
import type { ShownState } from './use-phone-permissions';

type CardTitleProps = { title: string; state: ShownState; icon?: ReactNode; badge: ReactNode };

/**
 * Names a permission and its state. Once it is given, the button that asked for it is gone: whoever
 * only hears the screen goes on from here, and hears that it worked.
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
