import { useState } from 'react';
import { View } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { UpdateInstallation } from '@/platform/updates/types';
import { Button, Card, Divider, SectionHeader, Stack, Txt } from '@/ui';

type InstalledCardProps = {
  /** Null while loading, and when it could not be read. */
  installation: UpdateInstallation | null;
  isBusy: boolean;
};

/** The installed version, with technical details on request. */
export function InstalledCard({ installation, isBusy }: InstalledCardProps) {
  const { appUpdates } = he;
  const isPage = installation?.platform === 'web';
  const version = installation?.nativeVersion;
  const content = installation?.contentVersion;
  return (
    <View>
      <SectionHeader title={appUpdates.installed} />
      <Card>
        <Stack>
          <Txt variant="h3" weight="bold">
            {isPage
              ? appUpdates.webVersion
              : `${appUpdates.nativeVersion} ${version ? ltr(version) : appUpdates.unknown}`}
          </Txt>
          {installation?.nativeBuild ? (
            <Txt variant="bodySm">{`${appUpdates.build}: ${ltr(installation.nativeBuild)}`}</Txt>
          ) : null}
          {isPage ? null : (
            <>
              <Divider />
              <Txt variant="bodySm">
                {`${appUpdates.contentVersion}: ${content ? ltr(content) : appUpdates.embedded}`}
              </Txt>
            </>
          )}
          {installation ? <TechnicalDetails {...installation} isBusy={isBusy} /> : null}
        </Stack>
      </Card>
    </View>
  );
}

function TechnicalDetails({
  updateId,
  runtimeVersion,
  isBusy,
}: UpdateInstallation & { isBusy: boolean }) {
  const { appUpdates } = he;
  const [isOpen, setOpen] = useState(false);
  if (!updateId && !runtimeVersion) return null;
  const details = [
    [appUpdates.updateId, updateId],
    [appUpdates.runtime, runtimeVersion],
  ] as const;
  return (
    <>
      <Button
        variant="ghost"
        label={isOpen ? appUpdates.hideDetails : appUpdates.technicalDetails}
        aria-expanded={isOpen}
        disabled={isBusy}
        onPress={() => setOpen(!isOpen)}
      />
      {details.map(([name, value]) =>
        isOpen && value ? (
          <Txt key={name} selectable variant="caption" tone="muted">
            {`${name}: ${ltr(value)}`}
          </Txt>
        ) : null,
      )}
    </>
  );
}
