import { request } from 'node:http';

const LOCAL_SERVER_PATHS = /^\/(api|phone|sign-in|data-deletion|admin|download)(\/|\?|$)/;

/** Metro middleware that proxies the local server's paths, so that both share one origin. */
export function forwardTo(port, metro) {
  return (incoming, outgoing, next) => {
    if (!LOCAL_SERVER_PATHS.test(incoming.url)) return metro(incoming, outgoing, next);
    const { url: path, method, headers } = incoming;
    const proxied = request({ host: '127.0.0.1', port, path, method, headers }, (response) => {
      outgoing.writeHead(response.statusCode, response.headers);
      response.pipe(outgoing);
    });
    proxied.on('error', () => {
      outgoing.statusCode = 502;
      outgoing.end();
    });
    incoming.pipe(proxied);
  };
}
