/*
 * Declares one table for laboratory reports and one for single analyte values, and derives a row
 * type from each. A value points to its report through documentId, which can be null; the
 * definition records no foreign key, so the link is kept by whoever writes the rows.
 */
import { flag, integer, type RowOf, real, table, text } from '../table';

/** One uploaded laboratory report. */
export const labDocument = table('lab_document', {
  id: text,
  ownerId: text,
  fileUri: text.orNull,
  mimeType: text.orNull,
  sizeBytes: integer.orNull,
  uploadedAt: text,
  sampledAt: text.orNull,
  labName: text.orNull,
  method: text.orNull,
  extractionSource: text.orNull,
  ownershipCheck: text.orNull,
  status: text,
  consentAt: text.orNull,
  version: integer,
  isDemo: flag,
}).index('idx_lab_doc_owner', 'ownerId', 'sampledAt');
/**
 * isDemo is typed as 0 or 1, not as a boolean.
 */
export type LabDocumentRow = RowOf<typeof labDocument>;

/** One analyte value read from a laboratory report or entered by hand. */
export const labResult = table('lab_result', {
  id: text,
  ownerId: text,
  documentId: text.orNull,
  reportVersion: integer.orNull,
  analyteId: text,
  rawName: text,
  sampledAt: text,
  originalValue: real,
  originalUnit: text,
  sign: text.orNull,
  normalizedValue: real.orNull,
  normalizedUnit: text.orNull,
  conversionBasis: text.orNull,
  referenceLow: real.orNull,
  referenceHigh: real.orNull,
  labFlag: text.orNull,
  labName: text.orNull,
  method: text.orNull,
  reviewStatus: text.orNull,
  confirmedAt: text.orNull,
  page: integer.orNull,
}).index('idx_lab_result_owner', 'ownerId', 'analyteId', 'sampledAt');
/**
 * originalValue and originalUnit are required but the normalized pair can be null, so readers need
 * a path for values without one.
 */
export type LabResultRow = RowOf<typeof labResult>;
