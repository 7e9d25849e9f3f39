type Part = { id: number; blocks: number; step: number };

type Codes = Map<number, ReadonlyMap<number, number>>;

/**
 * The mean colour of a JPEG as brightness, blue and red part (Y, Cb, Cr). Reads only the DC
 * coefficient of each block, which is its mean. Expects a baseline JPEG. Null if parsing fails.
 */
export function meanColour(jpeg: Buffer): readonly number[] | null {
  try {
    return readMeanColour(jpeg);
  } catch {
    return null;
  }
}

function readMeanColour(jpeg: Buffer): readonly number[] {
  const steps = new Map<number, number>();
  const codes: Codes = new Map();
  let parts: Part[] = [];
  for (let at = 2; ; ) {
    const marker = jpeg.readUInt16BE(at);
    const length = jpeg.readUInt16BE(at + 2);
    const segment = jpeg.subarray(at + 4, at + 2 + length);
    at += 2 + length;
    if (marker === 0xffdb) readSteps(segment, steps);
    if (marker === 0xffc4) readCodes(segment, codes);
    if (marker === 0xffc0) parts = readParts(segment, steps);
    if (marker === 0xffda && parts.length === 0) throw new Error('Not a baseline JPEG');
    if (marker === 0xffda) return readMeans(segment, jpeg.subarray(at), parts, codes);
  }
}

const readParts = (segment: Buffer, steps: ReadonlyMap<number, number>) =>
  [0, 1, 2].map((index): Part => {
    const [id = 0, shape = 0, table = 0] = segment.subarray(6 + index * 3);
    return { id, blocks: (shape >> 4) * (shape & 15), step: steps.get(table) ?? 1 };
  });

/** Reads the quantisation step of the DC coefficients for each table. */
function readSteps(segment: Buffer, steps: Map<number, number>) {
  for (let at = 0; at < segment.length; at += 65) steps.set(segment[at] ?? 0, segment[at + 1] ?? 1);
}

/** Reads the Huffman tables. Codes are stored with a leading 1, so that their length counts. */
function readCodes(segment: Buffer, codes: Codes) {
  for (let at = 0; at < segment.length; ) {
    const table = new Map<number, number>();
    codes.set(segment[at] ?? 0, table);
    const counts = segment.subarray(at + 1, at + 17);
    at += 17;
    let code = 1;
    for (const count of counts) {
      code *= 2;
      for (let left = count; left > 0; left -= 1) {
        table.set(code, segment[at] ?? 0);
        code += 1;
        at += 1;
      }
    }
  }
}

function readMeans(
  scan: Buffer,
  stuffed: Buffer,
  parts: readonly Part[],
  codes: Codes,
): readonly number[] {
  const data = stuffed.filter((byte, index) => byte !== 0 || stuffed[index - 1] !== 0xff);
  const end = (data.length - 2) * 8;
  let position = 0;
  const bits = (count: number) => {
    let value = 0;
    for (let left = count; left > 0; left -= 1) {
      value = value * 2 + (((data[position >> 3] ?? 0) >> (7 - (position & 7))) & 1);
      position += 1;
    }
    return value;
  };
  const symbol = (table: number) => {
    const known = codes.get(table);
    let code = 1;
    while (code < 1 << 17) {
      code = code * 2 + bits(1);
      const found = known?.get(code);
      if (found !== undefined) return found;
    }
    throw new Error('No such code in this JPEG');
  };

  const means = parts.map((part) => {
    const place = [1, 3, 5].find((at) => scan[at] === part.id) ?? 1;
    return { ...part, tables: scan[place + 1] ?? 0, last: 0, sum: 0, count: 0 };
  });
  const readBlock = (mean: (typeof means)[number]) => {
    const size = symbol(mean.tables >> 4);
    const read = bits(size);
    mean.last += size > 0 && read < 2 ** (size - 1) ? read - 2 ** size + 1 : read;
    mean.sum += mean.last;
    mean.count += 1;
    for (let detail = 1; detail < 64; detail += 1) {
      const next = symbol(16 + (mean.tables & 15));
      if (next === 0) break;
      detail += next >> 4;
      bits(next & 15);
    }
  };
  // After the last block, less than one byte of padding is left.
  while (position + 8 < end) {
    for (const mean of means) {
      for (let block = 0; block < mean.blocks; block += 1) readBlock(mean);
    }
  }
  return means.map(({ sum, count, step }) => ((sum / count) * step) / 8 + 128);
}
