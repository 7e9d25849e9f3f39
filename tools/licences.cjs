const fs = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const FILE = 'licences.txt';
const LICENCE = /^(licen[cs]e|notice|copying)/i;

/** A library's licence texts, or else the licence's name and the author from its package.json. */
function licenceIn(folder) {
  const texts = fs
    .readdirSync(folder)
    .filter((name) => LICENCE.test(name) && fs.statSync(path.join(folder, name)).isFile())
    .map((name) => fs.readFileSync(path.join(folder, name), 'utf8').trim());
  if (texts.length > 0) return texts.join('\n\n');
  const { license, author } = JSON.parse(fs.readFileSync(path.join(folder, 'package.json')));
  return [license, author?.name ?? author].filter(Boolean).join(', ');
}

/** Writes the licences of all bundled libraries, which every distributed copy has to include. */
function writeLicences(projectRoot, target) {
  const lock = JSON.parse(fs.readFileSync(path.join(projectRoot, 'package-lock.json')));
  const librariesBy = new Map();
  for (const [place, { dev, optional, devOptional }] of Object.entries(lock.packages)) {
    if (!place || dev || optional || devOptional) continue;
    const licence = licenceIn(path.join(projectRoot, place));
    const name = place.split('node_modules/').at(-1);
    librariesBy.set(licence, (librariesBy.get(licence) ?? new Set()).add(name));
  }
  const texts = [...librariesBy].map(([text, names]) => `${[...names].join(', ')}\n\n${text}\n`);
  fs.mkdirSync(target, { recursive: true });
  fs.writeFileSync(path.join(target, FILE), texts.join(`\n${'-'.repeat(80)}\n\n`));
}

/** Expo config plugin that adds the licences to the Android application. */
exports.default = function withLicences(config) {
  return withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      writeLicences(projectRoot, path.join(platformProjectRoot, 'app/src/main/assets'));
      return mod;
    },
  ]);
};
exports.writeLicences = writeLicences;
