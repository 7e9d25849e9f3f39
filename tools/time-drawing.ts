/** The time that the browser takes for layout and painting after a change. */
const untilPainted = () =>
  new Promise<number>((resolve) => {
    requestAnimationFrame(() => {
      const start = performance.now();
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = () => resolve(performance.now() - start);
      port2.postMessage(null);
    });
  });

/** Times `draw` until the browser has painted its result. Returns the times in ascending order. */
export async function timeDrawing(times: number, draw: (round: number) => void): Promise<number[]> {
  const taken: number[] = [];
  for (let round = 0; round < times; round += 1) {
    const start = performance.now();
    draw(round);
    const drawn = performance.now() - start;
    taken.push(drawn + (await untilPainted()));
  }
  return taken.sort((a, b) => a - b);
}
