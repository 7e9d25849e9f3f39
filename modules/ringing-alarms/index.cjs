const fs = require('node:fs');
const path = require('node:path');
const {
  CodeGenerator,
  withAndroidManifest,
  withDangerousMod,
  withMainApplication,
} = require('expo/config-plugins');

const ACTIONS = [
  'expo.modules.notifications.NOTIFICATION_EVENT',
  'android.intent.action.BOOT_COMPLETED',
  'android.intent.action.MY_PACKAGE_REPLACED',
  'android.intent.action.TIMEZONE_CHANGED',
  'android.intent.action.TIME_SET',
  'android.app.action.SCHEDULE_EXACT_ALARM_PERMISSION_STATE_CHANGED',
];

/** The library uses the first receiver of its event. Its own receiver comes last in the manifest. */
const receiver = {
  $: { 'android:name': 'app.ovra.alarms.AlarmNotificationsService', 'android:exported': 'false' },
  'intent-filter': [{ action: ACTIONS.map((name) => ({ $: { 'android:name': name } })) }],
};

/** The alarm process runs before the first unlock, when the start of the application would fail. */
const keepApplicationOut = (source) =>
  [/super\.onCreate\(\)/, /super\.onConfigurationChanged\(newConfig\)/].reduce(
    (src, anchor, index) =>
      CodeGenerator.mergeContents({
        src,
        anchor,
        offset: 1,
        newSrc: '    if (app.ovra.sleep.isAlarmProcess()) return',
        tag: `alarm-process-${index}`,
        comment: '//',
      }).contents,
    source,
  );

/** Replaces the notification receiver of expo-notifications by one whose alarms ring until answered. */
module.exports = function withRingingAlarms(config) {
  const withReceiver = withAndroidManifest(config, (mod) => {
    const application = mod.modResults.manifest.application[0];
    const others = (application.receiver ?? []).filter(
      ({ $ }) => $['android:name'] !== receiver.$['android:name'],
    );
    application.receiver = [...others, receiver];
    return mod;
  });
  const withGuard = withMainApplication(withReceiver, (mod) => {
    mod.modResults.contents = keepApplicationOut(mod.modResults.contents);
    return mod;
  });
  return withDangerousMod(withGuard, [
    'android',
    (mod) => {
      const folder = path.join(
        mod.modRequest.platformProjectRoot,
        'app/src/main/java/app/ovra/alarms',
      );
      fs.mkdirSync(folder, { recursive: true });
      for (const file of fs.readdirSync(__dirname)) {
        if (file.endsWith('.kt')) {
          fs.copyFileSync(path.join(__dirname, file), path.join(folder, file));
        }
      }
      return mod;
    },
  ]);
};
