/** Secrets that last as long as a browser tab. A phone has no tabs: there they are kept as usual. */
export { secrets as sessionSecrets } from './secrets';
