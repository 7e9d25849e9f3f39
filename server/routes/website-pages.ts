import { Hono } from 'hono';
import { html } from 'hono/html';
import { page } from './sign-in-page';

const PAGES = {
  '/data-deletion': 'בקשה למחיקת החשבון',
  '/admin/login': 'פאנל הניהול',
  '/download/ovra.apk': 'הורדת OVRA ל-Android',
};

/** Replaces the pages of the web site that the application links to. */
export function websitePages() {
  const routes = new Hono();
  for (const [path, title] of Object.entries(PAGES)) {
    const content = html`<h1>${title}</h1>
      <p>כאן ייפתח הדף באתר של OVRA. לשרת המקומי אין אתר, ושום דבר לא נשלח.</p>`;
    routes.get(path, (context) => context.html(page(title, content)));
  }
  return routes;
}
