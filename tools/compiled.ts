import { createHash } from 'node:crypto';
import { globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { transformSync } from '@babel/core';
import reactCompiler, { type Logger, type LoggerEvent } from 'babel-plugin-react-compiler';

/** Where and why the React compiler left a component or hook as it is; null for other news. */
function complaintOf(event: LoggerEvent) {
  if (event.kind !== 'CompileError' && event.kind !== 'PipelineError') return null;
  const component = event.fnLoc?.start.line;
  if (event.kind === 'PipelineError') return { line: component, reason: event.data };
  const at = event.detail.primaryLocation();
  return {
    line: typeof at === 'object' && at ? at.start.line : component,
    reason: [event.detail.reason, event.detail.description].filter(Boolean).join(': '),
  };
}

/** Nobody else remembers what was drawn, so whatever the compiler leaves out is drawn every time. */
function notCompiled(file: string, text: string): string[] {
  const found: string[] = [];
  const logger: Logger = {
    logEvent(_, event) {
      const complaint = complaintOf(event);
      if (!complaint) return;
      found.push(`${file}:${complaint.line} ${complaint.reason.replace(/\s+/g, ' ')}`);
    },
  };
  transformSync(text, {
    filename: file,
    babelrc: false,
    configFile: false,
    code: false,
    parserOpts: { plugins: ['typescript', 'jsx'] },
    plugins: [[reactCompiler, { target: '19', panicThreshold: 'none', logger }]],
  });
  return found;
}

/** What was found whole before needs no second look. */
const KNOWN = 'build/compiled.json';

function knownBefore(): readonly string[] {
  try {
    return JSON.parse(readFileSync(KNOWN, 'utf8'));
  } catch {
    return [];
  }
}

const known = new Set(knownBefore());
const lock = readFileSync('package-lock.json');
const whole: string[] = [];
const found: string[] = [];
for (const file of globSync('src/**/*.{ts,tsx}').sort()) {
  if (file.includes('.test.')) continue;
  const text = readFileSync(file, 'utf8');
  const mark = createHash('sha256').update(lock).update(text).digest('base64');
  const complaints = known.has(mark) ? [] : notCompiled(file, text);
  found.push(...complaints);
  if (complaints.length === 0) whole.push(mark);
}
mkdirSync('build', { recursive: true });
writeFileSync(KNOWN, JSON.stringify(whole));
for (const complaint of found) console.error(complaint);
if (found.length > 0) process.exit(1);
