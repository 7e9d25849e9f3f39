const fs = require('node:fs');
const path = require('node:path');
const { withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const SOURCE = 'AlarmNotificationsService.kt';

/** The library asks the first receiver of this event to show its notifications; its own comes last. */
const receiver = {
  $: { 'android:name': 'app.ovra.alarms.AlarmNotificationsService', 'android:exported': 'false' },
  'intent-filter': [
    { action: [{ $: { 'android:name': 'expo.modules.notifications.NOTIFICATION_EVENT' } }] },
  ],
};

module.exports = function withRingingAlarms(config) {
  const withReceiver = withAndroidManifest(config, (mod) => {
    const application = mod.modResults.manifest.application[0];
    const others = (application.receiver ?? []).filter(
      ({ $ }) => $['android:name'] !== receiver.$['android:name'],
    );
    application.receiver = [...others, receiver];
    return mod;
  });
  return withDangerousMod(withReceiver, [
    'android',
    (mod) => {
      const folder = path.join(
        mod.modRequest.platformProjectRoot,
        'app/src/main/java/app/ovra/alarms',
      );
      fs.mkdirSync(folder, { recursive: true });
      fs.copyFileSync(path.join(__dirname, SOURCE), path.join(folder, SOURCE));
      return mod;
    },
  ]);
};
