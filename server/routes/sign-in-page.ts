/*
 * Serves a local page on which the user picks an account in place of Google's or Facebook's own
 * page. The GET route shows the accounts for a pending sign-in, named by its state, and the hidden
 * state field carries it to the POST route, which ties the chosen account to it. Every way out,
 * whether complete, cancelled or failed, ends in a small page that reports to the window that
 * opened it and then closes. Both routes check that the sign-in is still open, since it can end
 * while the page is on screen.
 */
import { findAccount, findOrCreateAccount } from '@server/database/accounts';
import { chooseAccount, isSignInOpen } from '@server/database/pending-sign-ins';
import type { Server } from '@server/http';
import { readableName } from '@server/rules/names';
import { Hono } from 'hono';
import { html } from 'hono/html';
import type { BodyData } from 'hono/utils/body';
import { z } from 'zod';
import type { SignInProvider } from '@/api/sign-in-schemas';

/**
 * The satisfies clause makes the type check fail when SignInProvider gains a provider that has no
 * name here.
 */
const providerNames = { google: 'Google', facebook: 'Facebook' } satisfies Record<
  SignInProvider,
  string
>;

/**
 * Built with html, so that page() inserts it as markup; a plain string would be escaped.
 */
const style = html`<style>
  :root { color-scheme: light dark; --line: #dfe4ee; --soft: #5b6780; --action: #315ec9; }
  * { box-sizing: border-box; }
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; padding: 24px 16px;
    font: 16px/1.5 Heebo, system-ui, sans-serif; background: #f3f5fa; color: #1b2332; }
  main { width: 100%; max-width: 400px; background: #fff; border-radius: 24px; padding: 28px 24px;
    box-shadow: 0 8px 32px #1b233214; }
  h1 { font-size: 22px; margin: 0; }
  p { margin: 4px 0 20px; color: var(--soft); }
  button { font: inherit; cursor: pointer; min-height: 48px; border: 0; border-radius: 14px;
    width: 100%; }
  .account { display: flex; align-items: center; gap: 12px; padding: 10px 12px; text-align: start;
    background: none; color: inherit; }
  .account:hover { background: #315ec914; }
  .account span { display: grid; line-height: 1.35; }
  .account small { color: var(--soft); direction: ltr; justify-self: start; }
  .account i { flex: none; width: 40px; height: 40px; border-radius: 50%; display: grid;
    place-items: center; background: var(--action); color: #fff; font-style: normal; }
  :focus-visible { outline: 3px solid var(--action); outline-offset: 2px; }
  details { border-top: 1px solid var(--line); margin-top: 12px; padding-top: 12px; }
  summary { cursor: pointer; padding: 12px; border-radius: 14px; }
  label { display: grid; gap: 4px; margin: 8px 0 12px; }
  input { font: inherit; padding: 11px 12px; border: 1px solid var(--line); border-radius: 12px;
    background: none; color: inherit; }
  .go { background: var(--action); color: #fff; }
  .cancel { background: none; color: var(--soft); margin-top: 8px; }
  @media (prefers-color-scheme: dark) {
    :root { --line: #38445c; --soft: #b8c5da; --action: #a8c5ff; }
    body { background: #111824; color: #f2f5fb; }
    main { background: #1b2332; box-shadow: none; }
    .account i, .go { color: #142646; }
  }
</style>`;

/**
 * Taken from html itself, whose result may be a string or a promise of one.
 */
type Markup = ReturnType<typeof html>;

/**
 * Strings put into the template are escaped, results of html are not: title may hold any text,
 * while content must come from html, as its type demands.
 */
export function page(title: string, content: Markup) {
  return html`<!doctype html>
    <html lang="he" dir="rtl">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        ${style}
      </head>
      <body><main>${content}</main></body>
    </html>`;
}

/** Reports the result to the page that opened this window, and closes the window. */
function returnPage(provider: SignInProvider, status: 'complete' | 'cancelled' | 'failed') {
  // Provider and status come from fixed sets of words, so they can stand inside the script as they
  // are. The message goes only to an opener of the same origin. Without an opener nothing is sent,
  // and if the browser keeps the window open, the text tells the user to close it.
  return page(
    'חוזרים ל-OVRA',
    html`<h1>חוזרים ל-OVRA</h1>
      <p>אפשר לסגור את החלון.</p>
      <script>
        window.opener?.postMessage(
          { type: 'ovra-sign-in', address: 'ovra://auth/${provider}?status=${status}' },
          location.origin,
        );
        window.close();
      </script>`,
  );
}

const accountRow = z.object({ id: z.string(), name: z.string(), email: z.string() });

/**
 * The first shape that fits wins: a form with an account id means an existing account, even if it
 * also has a name and an address. The name must keep at least one character after readableName.
 */
const choice = z.union([
  z.object({ account: z.string() }),
  z.object({ name: readableName(80).min(1), email: z.email().max(200) }),
]);

/** Replaces the provider's page on which the user chooses an account. */
export function signInPage(server: Server) {
  const routes = new Hono();

  // Registers a GET and a POST route for each provider; the handlers keep their own provider and
  // name.
  for (const provider of ['google', 'facebook'] as const) {
    const name = providerNames[provider];

    routes.get(`/${provider}`, (context) => {
      const state = context.req.query('state') ?? '';
      // A state that is unknown or no longer open for this provider gets the failed page with 410,
      // before any account is read.
      if (!isSignInOpen(server, provider, state)) {
        return context.html(returnPage(provider, 'failed'), 410);
      }
      // Leaves out accounts whose id begins with "friend-" and shows the first twelve by age;
      // rowid settles equal times, so the order does not jump between visits.
      const accounts = server.data.all(
        accountRow,
        `SELECT id, name, email FROM account WHERE id NOT LIKE 'friend-%'
         ORDER BY created_at, rowid LIMIT 12`,
      );
      // The page holds three separate forms, all posted to this same address. In the first, the
      // button that is pressed sends its account id; the second sends a name and an address; the
      // third sends only cancel. Names and addresses from the database are escaped by html.
      return context.html(
        page(
          `כניסה עם ${name}`,
          html`<h1>כניסה עם ${name}</h1>
            <p>איזה חשבון ייכנס ל-OVRA? זהו דף מקומי לניסיון, ודבר אינו נשלח החוצה.</p>
            <form method="post">
              <input type="hidden" name="state" value="${state}" />
              ${accounts.map(
                (account) => html`<button class="account" name="account" value="${account.id}">
                  <i aria-hidden="true">${account.name.slice(0, 1)}</i>
                  <span>${account.name}<small>${account.email}</small></span>
                </button>`,
              )}
            </form>
            <details>
              <summary>חשבון חדש</summary>
              <form method="post">
                <input type="hidden" name="state" value="${state}" />
                <label>שם <input name="name" required maxlength="80" autocomplete="off" /></label>
                <label>
                  כתובת מייל
                  <input name="email" type="email" dir="ltr" required autocomplete="off" />
                </label>
                <button class="go">כניסה</button>
              </form>
            </details>
            <form method="post"><button class="cancel" name="cancel" value="1">ביטול</button></form>`,
        ),
      );
    });

    routes.post(`/${provider}`, async (context) => {
      // A body that cannot be parsed becomes an empty form, which fits neither choice and ends in
      // the failed page instead of an exception.
      const form = await context.req.parseBody().catch((): BodyData => ({}));
      // Comes before the check of the state, because the cancel form does not send one. No account
      // is chosen.
      if (form.cancel) return context.html(returnPage(provider, 'cancelled'));
      const state = String(form.state);
      const chosen = choice.safeParse(form);
      // Checked before the account is looked up, so a closed sign-in creates no new account.
      if (!chosen.success || !isSignInOpen(server, provider, state)) {
        return context.html(returnPage(provider, 'failed'), 400);
      }
      const account =
        'account' in chosen.data
          ? findAccount(server, chosen.data.account)
          : findOrCreateAccount(server, chosen.data.email, chosen.data.name);
      // An id from the form may match no account; the sign-in is then left without a choice.
      if (!account) return context.html(returnPage(provider, 'failed'), 400);
      // Must come before the page that reports "complete", so that the opener finds the account
      // already chosen when it goes on.
      chooseAccount(server, state, account.id);
      return context.html(returnPage(provider, 'complete'));
    });
  }

  return routes;
}
