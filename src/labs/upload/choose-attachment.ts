import { documents } from '@/platform/documents';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { LAB_ATTACHMENT_TYPES, type LabAttachment } from '../lab-report';

const PHOTO = { name: 'lab-photo.jpg', mimeType: 'image/jpeg' };
/** Small print has to stay legible. */
const PHOTO_QUALITY = 0.85;

async function photograph(): Promise<LabAttachment | null> {
  const uri = await pictures.take({ quality: PHOTO_QUALITY });
  return uri ? { ...PHOTO, uri, sizeBytes: null } : null;
}

const SOURCES = { camera: photograph, files: () => documents.choose(LAB_ATTACHMENT_TYPES) };
export type AttachmentSource = keyof typeof SOURCES;

/** Takes a photo of a report or picks a file. Null if cancelled. */
export async function chooseAttachment(source: AttachmentSource): Promise<LabAttachment | null> {
  const chosen = await SOURCES[source]();
  return chosen && { ...chosen, sizeBytes: chosen.sizeBytes || (await files.size(chosen.uri)) };
}
