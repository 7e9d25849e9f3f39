import { globSync, readFileSync } from 'node:fs';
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
function notCompiled(file: string): string[] {
  const found: string[] = [];
  const logger: Logger = {
    logEvent(_, event) {
      const complaint = complaintOf(event);
      if (!complaint) return;
      found.push(`${file}:${complaint.line} ${complaint.reason.replace(/\s+/g, ' ')}`);
    },
  };
  transformSync(readFileSync(file, 'utf8'), {
    filename: file,
    babelrc: false,
    configFile: false,
    code: false,
    parserOpts: { plugins: ['typescript', 'jsx'] },
    plugins: [[reactCompiler, { target: '19', panicThreshold: 'none', logger }]],
  });
  return found;
}

const sources = globSync('src/**/*.{ts,tsx}').filter((file) => !file.includes('.test.'));
const found = sources.sort().flatMap(notCompiled);
for (const complaint of found) console.error(complaint);
if (found.length > 0) process.exit(1);
