import { Hono } from 'hono';
import { API_PATH } from '@/platform/build-settings/addresses';
import { accountRoutes } from './calls/account';
import { aiRoutes } from './calls/ai';
import { consentPage } from './calls/consent-page';
import { emailSignInRoutes } from './calls/email-sign-in';
import { foodRoutes } from './calls/food';
import { groupRoutes } from './calls/groups';
import { labRoutes } from './calls/labs';
import { leagueRoutes } from './calls/league';
import { makerPages } from './calls/maker-pages';
import { profileRoutes } from './calls/profile';
import { progressRoutes } from './calls/progress';
import { createRehearsal } from './calls/rehearsal';
import { sharingRoutes } from './calls/sharing';
import { signInRoutes } from './calls/sign-in';
import { bringPeople } from './fixtures/people';
import { keptByNobody, ofBearableSize, onlyFromHere, onlyJson, signedIn } from './guard';
import { Refusal, type Server } from './http';
import { openData } from './records/data';

type ApiOptions = { dataFile?: string; now?: () => Date };

/** Every call of the application, and the page that stands in for the outside sign-in page. */
export function createApi({
  dataFile = '.data/server.db',
  now = () => new Date(),
}: ApiOptions = {}) {
  const server: Server = { data: openData(dataFile), now, mail: new Map() };
  bringPeople(server);
  const rehearsal = createRehearsal(server, API_PATH);

  const app = new Hono();
  app.onError((error, context) => {
    const refusal = error instanceof Refusal ? error : new Refusal(500, 'internal');
    if (refusal !== error) console.error(error);
    const { code, details, status } = refusal;
    return context.json({ error: { code, details, requestId: crypto.randomUUID() } }, status);
  });

  app.use('/sign-in/*', onlyFromHere, ofBearableSize);
  app.route('/sign-in', consentPage(server));
  app.route('/', makerPages());

  const api = new Hono();
  api.use(onlyFromHere, keptByNobody, ofBearableSize, onlyJson);
  api.route('/test', rehearsal.routes);
  api.use(rehearsal.play);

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
  return app;
}
