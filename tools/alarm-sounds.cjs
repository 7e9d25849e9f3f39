const fs = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const PREFIX = 'alarm-';
const RESOURCE_PREFIX = 'ovra_alarm_';

/** Expo config plugin that copies the alarm sounds into Android's resources, for notifications. */
module.exports = function withAlarmSounds(config) {
  return withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const sounds = path.join(projectRoot, 'assets/audio');
      const resources = path.join(platformProjectRoot, 'app/src/main/res/raw');
      fs.mkdirSync(resources, { recursive: true });
      for (const file of fs.readdirSync(resources)) {
        if (file.startsWith(RESOURCE_PREFIX)) fs.rmSync(path.join(resources, file));
      }
      for (const file of fs.readdirSync(sounds)) {
        if (!file.startsWith(PREFIX)) continue;
        const resource = RESOURCE_PREFIX + file.slice(PREFIX.length);
        fs.copyFileSync(path.join(sounds, file), path.join(resources, resource));
      }
      return mod;
    },
  ]);
};
