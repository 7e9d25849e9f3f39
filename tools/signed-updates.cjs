/** Expo config plugin that requires a certificate for updates, so that phones run signed code only. */
module.exports = function onlySignedUpdates(config) {
  const { url, codeSigningCertificate } = config.updates ?? {};
  if (url && !codeSigningCertificate) {
    throw new Error('app.json names `updates.url` without `updates.codeSigningCertificate`');
  }
  return config;
};
