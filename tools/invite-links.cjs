/**
 * Expo config plugin that opens invite links in the application. Android verifies them with their
 * site: https://developer.android.com/training/app-links/verify-applinks
 */
module.exports = function withInviteLinks(config) {
  const webOrigin = config.extra?.webOrigin ?? 'https://ovra.example';
  config.android.intentFilters = [
    ...(config.android.intentFilters ?? []),
    {
      action: 'VIEW',
      autoVerify: true,
      data: [{ scheme: 'https', host: new URL(webOrigin).host, pathPrefix: '/invite/' }],
      category: ['BROWSABLE', 'DEFAULT'],
    },
  ];
  return config;
};
