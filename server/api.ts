import { Hono } from 'hono';
import { consentPage } from './consent-page';
import { openData } from './data';
import { onlyFromHere, signedIn } from './guard';
import { Refusal } from './http';
import { meRoutes } from './me';
import { bringPeople } from './people';
import { signInRoutes } from './sign-in';

type ApiOptions = { dataFile?: string; now?: () => Date };

/** Everything under /api/app/v1, and the page that stands in for the outside sign-in page. */
export function createApi({
  dataFile = '.data/server.db',
  now = () => new Date(),
}: ApiOptions = {}) {
  const server = { data: openData(dataFile), now };
  bringPeople(server);

  const api = new Hono();
  api.use(signedIn(server));
  api.route('/me', meRoutes(server));

  const app = new Hono();
  app.onError((error, context) => {
    const refusal = error instanceof Refusal ? error : new Refusal(500, 'internal');
    if (refusal !== error) console.error(error);
    const requestId = crypto.randomUUID();
    const { code, details, status } = refusal;
    return context.json({ error: { code, details, requestId } }, status);
  });
  app.use('/api/app/v1/*', onlyFromHere);
  app.use('/sign-in/*', onlyFromHere);
  app.route('/sign-in', consentPage(server));
  app.route('/api/app/v1/auth', signInRoutes(server));
  app.route('/api/app/v1', api);
  app.all('/api/*', () => {
    throw new Refusal(404, 'no_such_call');
  });
  return app;
}
