import { Hono } from 'hono';
import { API_PATH } from '@/platform/build-settings/addresses';
import { openData } from './database/database';
import { addFirstPeople } from './database/first-people';
import { limitedSize, notCached, onlyJson, onlyThisMachine, signedIn } from './guard';
import { Refusal, type Server } from './http';
import { accountRoutes } from './routes/account';
import { aiRoutes } from './routes/ai';
import { createChosenAnswers } from './routes/chosen-answers';
import { emailSignInRoutes } from './routes/email-sign-in';
import { foodRoutes } from './routes/food';
import { groupRoutes } from './routes/groups';
import { labRoutes } from './routes/labs';
import { leagueRoutes } from './routes/league';
import { profileRoutes } from './routes/profile';
import { progressRoutes } from './routes/progress';
import { sharingRoutes } from './routes/sharing';
import { signInRoutes } from './routes/sign-in';
import { signInPage } from './routes/sign-in-page';
import { websitePages } from './routes/website-pages';

type ApiOptions = { dataFile?: string; now?: () => Date };

/** Every call of the application, and the page that stands in for the outside sign-in page. */
export function createApi({
  dataFile = '.data/server.db',
  now = () => new Date(),
}: ApiOptions = {}) {
  const server: Server = { data: openData(dataFile), now, mail: new Map() };
  addFirstPeople(server);
  const chosenAnswers = createChosenAnswers(server, API_PATH);

  const app = new Hono();
  app.onError((error, context) => {
    const refusal = error instanceof Refusal ? error : new Refusal(500, 'internal');
    if (refusal !== error) console.error(error);
    const { code, details, status } = refusal;
    return context.json({ error: { code, details, requestId: crypto.randomUUID() } }, status);
  });

  app.use('/sign-in/*', onlyThisMachine, limitedSize);
  app.route('/sign-in', signInPage(server));
  app.route('/', websitePages());

  const api = new Hono();
  api.use(onlyThisMachine, notCached, limitedSize, onlyJson);
  api.route('/test', chosenAnswers.routes);
  api.use(chosenAnswers.play);

  api.route('/auth', signInRoutes(server));
  api.route('/auth', emailSignInRoutes(server));
  api.get('/app-updates', (context) => context.json({ latestAndroid: null }));

  api.use(signedIn(server));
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
    throw new Refusal(404, 'no_such_call');
  });

  app.route(API_PATH, api);
  return { api: app, close: server.data.close };
}
