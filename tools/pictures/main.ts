import { brand } from './brand';
import { clips, posters } from './clips';
import { covers } from './covers';
import { requireFfmpeg } from './output/ffmpeg';
import { type Job, run } from './output/job';
import { stills } from './stills';
import { writeTables } from './tables';

requireFfmpeg();

/** `npm run pictures <text>` draws only the files whose names contain the text. */
const wanted = process.argv[2] ?? '';
const all = [brand, covers, posters, stills, clips].flat();
await run(all.filter(({ file }) => file.includes(wanted)));

const files = (jobs: readonly Job[]) => jobs.map(({ file }) => file);
writeTables({
  clips: files(clips),
  posters: files(posters),
  stills: files(stills),
  covers: files(covers),
});
