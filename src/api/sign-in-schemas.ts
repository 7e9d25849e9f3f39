/*
 * Describes the device sent at sign-in and checks the server's answers about signing in. The list
 * of methods is read loosely, since its entries come in several forms. The answers that start a
 * sign-in with a provider are strict: the address must be that provider's own page and the proof
 * must have the exact form.
 */
import { z } from 'zod';
import { optionalList, optionalNumber } from './fields';

export const deviceDescriptor = z.object({
  platform: z.enum(['android', 'ios', 'web']),
  name: z.string().nullable(),
  osVersion: z.string().nullable(),
  appVersion: z.string().nullable(),
});
export type DeviceDescriptor = z.infer<typeof deviceDescriptor>;

const facebookConfig = z.object({
  appId: z.string().regex(/^\d+$/).nullable(),
  graphVersion: z.string().regex(/^v\d+\.\d+$/),
  webAvailable: z.boolean(),
});

/**
 * An entry is either a bare name or an object that may give the name under `provider`, `id` or
 * `method`.
 */
export const authMethodsAnswer = z.object({
  methods: optionalList(
    z.union([
      z.string(),
      z.object({
        provider: z.string().nullish(),
        id: z.string().nullish(),
        method: z.string().nullish(),
        enabled: z.boolean().nullish(),
        available: z.boolean().nullish(),
      }),
    ]),
  ),
  facebook: facebookConfig.nullish(),
});
export type AuthMethodsAnswer = z.output<typeof authMethodsAnswer>;

export type AuthMethods = {
  facebook: boolean;
  google: boolean;
  email: boolean;
  password: boolean;
  facebookConfig?: z.infer<typeof facebookConfig>;
};

/** The sign-in pages that may be opened. Any other address in a response is refused. */
const providerPages = {
  google: { origin: 'https://accounts.google.com', path: /^\/o\/oauth2\/v2\/auth$/ },
  facebook: { origin: 'https://www.facebook.com', path: /^\/v\d+\.\d+\/dialog\/oauth$/ },
};
export type SignInProvider = keyof typeof providerPages;

function providerAddress(provider: SignInProvider) {
  const { origin, path } = providerPages[provider];
  // Compares the parsed origin, not the start of the text: a known host placed before an `@` is
  // only a user name. `URL.parse` gives null for text that is no address, which then matches no
  // origin.
  return z.string().refine((address) => {
    const url = URL.parse(address);
    return url?.origin === origin && path.test(url.pathname);
  });
}

function oauthStart(provider: SignInProvider) {
  return z.object({
    authorizationUrl: providerAddress(provider),
    proof: z.string().regex(/^[A-Za-z0-9_-]{43}$/),
  });
}

export const googleStart = oauthStart('google');
export const facebookStart = oauthStart('facebook');
/** In a browser, the proof is kept in a cookie. */
export const facebookWebStart = facebookStart.pick({ authorizationUrl: true });

/**
 * A missing ticket becomes one with both times null, so callers can read the fields without
 * checking for it.
 */
export const emailCodeTicket = z
  .object({
    expiresInSeconds: optionalNumber,
    resendAfterSeconds: optionalNumber,
  })
  .nullish()
  .transform((ticket) => ticket ?? { expiresInSeconds: null, resendAfterSeconds: null });
