/** Expo config plugin that requires a certificate for updates: phones run only signed code. */
module.exports = function onlySignedUpdates(config) {
  const { url, codeSigningCertificate } = config.updates ?? {};
  if (url && !codeSigningCertificate) {
    throw new Error('app.json names `updates.url` without `updates.codeSigningCertificate`');
  }
  return config;
};
