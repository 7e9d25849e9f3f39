import { seatedMovements } from './movements';
import { type Movement, posterMoment, postureAt } from './movements/movement';
import { picture } from './output/canvas';
import { FRAMES_PER_SECOND, reducePalette, video } from './output/ffmpeg';
import type { Job } from './output/job';
import { emptyRoom, seatedPerson } from './seated-scene';

const CLIP = 720;
const POSTER = 768;

const fileOf = (workoutId: string, step: string, kind: string) =>
  `assets/exercises/${workoutId}-step-${step}.${kind}`;

/** One cycle of the movement, starting with the frame that its poster shows. */
function clip(workoutId: string, step: string, movement: Movement): Job {
  const count = Math.round(movement.seconds * FRAMES_PER_SECOND);
  const start = posterMoment(movement);
  return {
    file: fileOf(workoutId, step, 'mp4'),
    make: (page) => {
      const room = emptyRoom(CLIP, workoutId, movement);
      async function* frames() {
        const drawn = new Map<string, Buffer>();
        for (let frame = 0; frame < count; frame += 1) {
          const pose = postureAt(movement, (start + frame / count) % 1);
          const actor = seatedPerson(CLIP, workoutId, movement, pose);
          const content =
            drawn.get(actor) ??
            (await picture(page, [room, actor], { type: 'image/jpeg', quality: 0.97 }));
          drawn.set(actor, content);
          yield content;
        }
      }
      return video(frames());
    },
  };
}

function poster(workoutId: string, step: string, movement: Movement): Job {
  return {
    file: fileOf(workoutId, step, 'png'),
    make: async (page) => {
      const pose = postureAt(movement, posterMoment(movement));
      const person = seatedPerson(POSTER, workoutId, movement, pose);
      const layers = [emptyRoom(POSTER, workoutId, movement), person];
      return reducePalette(await picture(page, layers, { type: 'image/png' }));
    },
  };
}

const forEachStep = (make: (workoutId: string, step: string, movement: Movement) => Job) =>
  Object.entries(seatedMovements).map(([key, movement]) => {
    const [workoutId = '', step = ''] = key.split('#');
    return make(workoutId, step, movement);
  });

export const clips: readonly Job[] = forEachStep(clip);
export const posters: readonly Job[] = forEachStep(poster);
