import { RATE, type Samples } from './samples';

const HEADER_BYTES = 44;

/** A mono WAV file with 16 bits per sample, which phones and browsers loop without a gap. */
export function wavFile(sound: Samples): Buffer {
  const dataBytes = sound.length * 2;
  const file = Buffer.alloc(HEADER_BYTES + dataBytes);
  file.write('RIFF', 0);
  file.writeUInt32LE(HEADER_BYTES - 8 + dataBytes, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(dataBytes, 40);
  for (const [index, sample] of sound.entries()) {
    const clipped = Math.min(1, Math.max(-1, sample));
    file.writeInt16LE(Math.round(clipped * 32_767), HEADER_BYTES + index * 2);
  }
  return file;
}
