import { he } from '@/i18n/he';
import { Banner, Button, ScrollIntoView, Stack, StateView, space, Txt } from '@/ui';
import type { AccountDeletionResult } from '../deletion/types';
import type { ConfirmedAction } from './use-confirmed-action';

type DeleteQuestionProps = {
  title: string;
  body: string;
  confirmLabel: string;
  onConfirm: () => void;
  onCancel: () => void;
};

function DeleteQuestion({ title, body, confirmLabel, onConfirm, onCancel }: DeleteQuestionProps) {
  return (
    <ScrollIntoView>
      <StateView
        state="error"
        title={title}
        body={body}
        actionLabel={confirmLabel}
        onAction={onConfirm}
        secondaryLabel={he.common.cancel}
        onSecondary={onCancel}
      />
    </ScrollIntoView>
  );
}

type WipeProps = { wiping: ConfirmedAction<[], boolean> };

/** Deletes the record from this phone; the account stays. */
export function WipeLocalData({ wiping }: WipeProps) {
  const { common, settings } = he;
  const { isAsking, isRunning, result, failure, ask, cancel, run } = wiping;
  if (isRunning) return <StateView state="loading" title={settings.deleteLocalData} />;
  if (isAsking) {
    return (
      <DeleteQuestion
        title={settings.deleteLocalData}
        body={`${settings.deleteLocalDataBody} ${settings.deleteAccountServerNote}`}
        confirmLabel={common.delete}
        onConfirm={run}
        onCancel={cancel}
      />
    );
  }
  return (
    <Stack gap={space.sm}>
      <Button variant="danger" label={settings.deleteLocalData} onPress={ask} />
      <Txt variant="caption" tone="muted">
        {settings.deleteAccountServerNote}
      </Txt>
      {result ? (
        <Txt variant="bodySm" tone="muted" aria-live="polite">
          {settings.deleteLocalDataDone}
        </Txt>
      ) : null}
      {failure ? (
        <Txt variant="bodySm" tone="danger" aria-live="polite">
          {settings.deleteLocalDataPartly}
        </Txt>
      ) : null}
    </Stack>
  );
}

type DeleteAccountProps = { deleting: ConfirmedAction<[], AccountDeletionResult> };

/** Deletes the account on the server, and its record on this phone. */
export function DeleteAccount({ deleting }: DeleteAccountProps) {
  const { productAccess } = he;
  const { isAsking, isRunning, result, failure, ask, cancel, run } = deleting;
  if (isRunning) return <StateView state="loading" title={productAccess.deletingAccount} />;
  return (
    <Stack gap={space.sm}>
      {result === 'server-error' || failure ? (
        <Banner tone="warning" title={productAccess.deleteAccountFailed} />
      ) : null}
      {result === 'local-error' ? (
        <Banner tone="warning" title={productAccess.localDeleteFailed} />
      ) : null}
      {isAsking ? (
        <DeleteQuestion
          title={productAccess.deleteAccountConfirm}
          body={productAccess.deleteAccountBody}
          confirmLabel={productAccess.deleteAccount}
          onConfirm={run}
          onCancel={cancel}
        />
      ) : (
        <Button variant="danger" label={productAccess.deleteAccount} onPress={ask} />
      )}
    </Stack>
  );
}
