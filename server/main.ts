/*
 * Builds the page, then serves it together with the API and the phone frame, and prints the
 * frame's address. The build comes first, since the server reads the page from its output folder.
 */
import { buildPage, PAGE_FOLDER } from '../tools/build-page';
import { listen } from './listen';

const port = Number(process.env.PORT ?? 4270);

buildPage();
try {
  const { address } = await listen({
    port,
    dataFile: '.data/server.db',
    pageFolder: PAGE_FOLDER,
  });
  console.log(`OVRA: ${address}/phone`);
} catch (error) {
  // Only a taken port gets a short hint. Any other error keeps its stack.
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Stop what uses it, or choose another: PORT=4271 npm start`);
  process.exit(1);
}
