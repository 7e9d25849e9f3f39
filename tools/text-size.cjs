const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Expo config plugin that keeps the open screen when the phone's text size is changed. Otherwise
 * Android starts the activity anew, and everything typed is lost.
 */
module.exports = function withTextSize(config) {
  return withAndroidManifest(config, (mod) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const changes = new Set(activity['android:configChanges'].split('|'));
    activity['android:configChanges'] = [...changes.add('fontScale')].join('|');
    return mod;
  });
};
