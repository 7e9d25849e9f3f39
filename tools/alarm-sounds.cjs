const fs = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const PREFIX = 'alarm-';

/** Notifications can only play sounds among the phone's own resources, whose names are stricter. */
module.exports = function withAlarmSounds(config) {
  return withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const sounds = path.join(projectRoot, 'assets/audio');
      const resources = path.join(platformProjectRoot, 'app/src/main/res/raw');
      fs.mkdirSync(resources, { recursive: true });
      for (const file of fs.readdirSync(sounds)) {
        if (!file.startsWith(PREFIX)) continue;
        const resource = `ovra_alarm_${file.slice(PREFIX.length)}`;
        fs.copyFileSync(path.join(sounds, file), path.join(resources, resource));
      }
      return mod;
    },
  ]);
};
