import { textForAiReason } from '@/ai/ai-errors';
import { he } from '@/i18n/he';
import { Banner, Button, Card, Row, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import { FoodEstimateCard } from './estimate-card';
import type { FoodEstimation } from './use-food-estimate';

type EstimatePanelProps = { estimation: FoodEstimation; query: string; contextual: boolean };

/** Offers an AI estimate when a search finds nothing. Asks for consent before sending anything. */
export function AiFoodEstimatePanel({ estimation, query, contextual }: EstimatePanelProps) {
  const { ai, common, foodLibrary } = he;
  const { state } = estimation;
  const retry = () => estimation.retry(query);
  switch (state.phase) {
    case 'idle':
      return (
        <Card variant="accent">
          <SectionHeader
            title={foodLibrary.aiFallbackTitle}
            subtitle={foodLibrary.aiFallbackBody}
          />
          <Button label={foodLibrary.aiEstimateAction} onPress={() => estimation.request(query)} />
        </Card>
      );
    case 'consent':
      return (
        <Card variant="accent">
          <Stack>
            <SectionHeader title={ai.consentTitle} subtitle={query} />
            <Txt variant="bodySm">{ai.consentBody}</Txt>
            <Txt variant="caption" tone="muted">
              {ai.consentStays}
            </Txt>
            <Row>
              <Button
                label={ai.consentAction}
                onPress={() => estimation.approve(query)}
                style={{ flex: 1 }}
              />
              <Button
                variant="ghost"
                fullWidth={false}
                label={common.cancel}
                onPress={estimation.reset}
                style={{ paddingHorizontal: space.md }}
              />
            </Row>
          </Stack>
        </Card>
      );
    case 'loading':
      return <StateView state="loading" title={foodLibrary.aiEstimating} body={query} />;
    case 'error':
      return (
        <Banner
          tone="danger"
          title={foodLibrary.aiEstimateTitle}
          body={textForAiReason(state.reason)}
          actionLabel={foodLibrary.aiRetry}
          onAction={retry}
        />
      );
    case 'ready':
      return (
        <FoodEstimateCard
          estimate={state.estimate}
          added={estimation.added}
          contextual={contextual}
          onAdd={estimation.add}
          onRetry={retry}
        />
      );
  }
}
