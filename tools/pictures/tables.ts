import { execFileSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { basename, extname } from 'node:path';

const IMAGE = 'ImageSourcePropType';

/** The name of a file's import: its own name in camel case. */
const nameOf = (file: string): string =>
  basename(file, extname(file)).replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase());

/** "chair-core#2" for chair-core-step-2 and for chair-core-female-step-2. */
const keyOf = (file: string): string =>
  basename(file, extname(file)).replace(/(-female)?-step-/, '#');

/** Writes a table of imported files, since the bundler includes only files that are imported. */
function writeTable(
  name: string,
  files: readonly string[],
  table: { name: string; type: string; entries: readonly string[] },
): string {
  const path = `src/workouts/${name}.ts`;
  const imports = files.map((file) => `import ${nameOf(file)} from '../../${file}';`);
  if (table.type.includes(IMAGE)) imports.unshift(`import type { ${IMAGE} } from 'react-native';`);
  const content = `export const ${table.name}: ${table.type} = {${table.entries.join(',')}};`;
  writeFileSync(
    path,
    `// Written by \`npm run pictures\`.\n\n${imports.join('\n')}\n\n${content}\n`,
  );
  return path;
}

const COVERS = [
  'chair: { female: chairStudio, male: chairStudioMale, neutral: chairStudioNeutral }',
  'bands: { female: bandsStudioFemale, male: bandsStudioMale, neutral: chairStudioNeutral }',
  'seatedTaiChi: { female: taichiStudioFemale, male: taichiStudioMale, neutral: chairStudioNeutral }',
  'conditioning: { female: conditioningStudioFemale, male: conditioningStudioMale, neutral: conditioningStudioNeutral }',
];

/** Writes the tables of `src/workouts` that map steps and covers to their files. */
export function writeTables(files: {
  clips: readonly string[];
  posters: readonly string[];
  stills: readonly string[];
  covers: readonly string[];
}): void {
  const entry = (file: string) => `'${keyOf(file)}': ${nameOf(file)}`;
  const pair = (woman: string) => {
    const man = woman.replace('-female-', '-male-');
    return `'${keyOf(woman)}': { female: ${nameOf(woman)}, male: ${nameOf(man)} }`;
  };
  const written = [
    writeTable('exercise-clips', files.clips, {
      name: 'EXERCISE_CLIPS',
      type: 'Readonly<Record<string, number>>',
      entries: files.clips.map(entry),
    }),
    writeTable('exercise-posters', files.posters, {
      name: 'EXERCISE_POSTERS',
      type: `Readonly<Record<string, ${IMAGE}>>`,
      entries: files.posters.map(entry),
    }),
    writeTable('exercise-photographs', files.stills, {
      name: 'EXERCISE_PHOTOGRAPHS',
      type: `Readonly<Record<string, Readonly<Record<'female' | 'male', ${IMAGE}>>>>`,
      entries: files.stills.filter((file) => file.includes('-female-')).map(pair),
    }),
    writeTable('studio-covers', files.covers, {
      name: 'STUDIO_COVERS',
      type: `Readonly<Record<'chair' | 'bands' | 'seatedTaiChi' | 'conditioning', Readonly<Record<'female' | 'male' | 'neutral', ${IMAGE}>>>>`,
      entries: COVERS,
    }),
  ];
  execFileSync('npx', ['biome', 'check', '--write', ...written], { stdio: 'inherit' });
}
