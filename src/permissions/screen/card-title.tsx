import type { ReactNode } from 'react';
import { Row, space, Txt } from '@/ui';

type CardTitleProps = { title: string; icon?: ReactNode; badge: ReactNode };

export function CardTitle({ title, icon, badge }: CardTitleProps) {
  return (
    <Row wrap justify="space-between">
      <Row gap={space.md} style={{ flexShrink: 1 }}>
        {icon}
        <Txt variant="h3" weight="bold" style={{ flexShrink: 1 }}>
          {title}
        </Txt>
      </Row>
      {badge}
    </Row>
  );
}
