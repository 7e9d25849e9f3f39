/** What an address sends is run as this application, so the phone has to know who sent it. */
module.exports = function onlySignedUpdates(config) {
  const { url, codeSigningCertificate } = config.updates ?? {};
  if (url && !codeSigningCertificate) {
    throw new Error('app.json names `updates.url` without `updates.codeSigningCertificate`');
  }
  return config;
};
