import { Hono } from 'hono';
import { API_PATH } from '@/platform/build-settings/addresses';
import { openDatabase } from './database/database';
import { seedDatabase } from './database/seed';
import { limitBodySize, localOnly, noStore, requireJson, requireSession } from './guard';
import { HttpError, type Server } from './http';
import { accountRoutes } from './routes/account';
import { aiRoutes } from './routes/ai';
import { emailSignInRoutes } from './routes/email-sign-in';
import { foodRoutes } from './routes/food';
import { groupRoutes } from './routes/groups';
import { labRoutes } from './routes/labs';
import { leagueRoutes } from './routes/league';
import { createMockResponses } from './routes/mock-responses';
import { profileRoutes } from './routes/profile';
import { progressRoutes } from './routes/progress';
import { sharingRoutes } from './routes/sharing';
import { signInRoutes } from './routes/sign-in';
import { signInPage } from './routes/sign-in-page';
import { websitePages } from './routes/website-pages';

type ApiOptions = { dataFile?: string; now?: () => Date };

/** The API of the application, the local sign-in page, and the pages of the web site. */
export function createApi({
  dataFile = '.data/server.db',
  now = () => new Date(),
}: ApiOptions = {}) {
  const server: Server = { data: openDatabase(dataFile), now, mail: new Map() };
  seedDatabase(server);
  const mockResponses = createMockResponses(server, API_PATH);

  const app = new Hono();
  app.onError((error, context) => {
    const isExpected = error instanceof HttpError;
    if (!isExpected) console.error(error);
    const { code, details, status } = isExpected ? error : new HttpError(500, 'internal');
    return context.json({ error: { code, details, requestId: crypto.randomUUID() } }, status);
  });

  app.use('/sign-in/*', localOnly, limitBodySize);
  app.route('/sign-in', signInPage(server));
  app.route('/', websitePages());

  const api = new Hono();
  api.use(localOnly, noStore, limitBodySize, requireJson);
  api.route('/test', mockResponses.routes);
  api.use(mockResponses.middleware);

  api.route('/auth', signInRoutes(server));
  api.route('/auth', emailSignInRoutes(server));
  api.get('/app-updates', (context) => context.json({ latestAndroid: null }));

  api.use(requireSession(server));
  for (const routes of [
    accountRoutes(server),
    profileRoutes(server),
    groupRoutes(server),
    sharingRoutes(server),
    leagueRoutes(server),
    progressRoutes(server),
    foodRoutes(),
    aiRoutes(),
    labRoutes(server),
  ]) {
    api.route('/', routes);
  }
  api.all('*', () => {
    throw new HttpError(404, 'no_such_call');
  });

  app.route(API_PATH, api);
  return { api: app, close: server.data.close };
}
