import { request } from 'node:http';

const SERVED_BY_US = /^\/(api|phone|sign-in|data-deletion|admin|download)(\/|\?|$)/;

/** Passes what the stand-in server answers on to it, so that everything has one origin. */
export function forwardTo(port, metro) {
  return (incoming, outgoing, next) => {
    if (!SERVED_BY_US.test(incoming.url)) return metro(incoming, outgoing, next);
    const { url: path, method, headers } = incoming;
    const passed = request({ host: '127.0.0.1', port, path, method, headers }, (answer) => {
      outgoing.writeHead(answer.statusCode, answer.headers);
      answer.pipe(outgoing);
    });
    passed.on('error', () => {
      outgoing.statusCode = 502;
      outgoing.end();
    });
    incoming.pipe(passed);
  };
}
