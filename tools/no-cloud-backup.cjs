const fs = require('node:fs');
const path = require('node:path');
const { withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

// Keeps the health record on the phone. `allowBackup="false"` alone doesn't stop Android 12 and
// later from transferring files to another device, so every domain is excluded from both.
const PLACES = ['root', 'file', 'database', 'sharedpref'];
const DOMAINS = [...PLACES, ...PLACES.map((place) => `device_${place}`), 'external'];
const excluded = DOMAINS.map((domain) => `    <exclude domain="${domain}" path="." />`).join('\n');

const RULES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${excluded}
  </cloud-backup>
  <device-transfer>
${excluded}
  </device-transfer>
</data-extraction-rules>
`;

/** Expo config plugin that turns off backups and transfers. */
module.exports = function withoutCloudBackup(config) {
  const withRules = withDangerousMod(config, [
    'android',
    (mod) => {
      const folder = path.join(mod.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      fs.mkdirSync(folder, { recursive: true });
      fs.writeFileSync(path.join(folder, 'ovra_data_extraction_rules.xml'), RULES);
      return mod;
    },
  ]);
  return withAndroidManifest(withRules, (mod) => {
    const application = mod.modResults.manifest.application[0];
    application.$['android:allowBackup'] = 'false';
    application.$['android:dataExtractionRules'] = '@xml/ovra_data_extraction_rules';
    return mod;
  });
};
