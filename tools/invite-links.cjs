const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

/**
 * The router opens the link of the activity's intent. Android keeps the one that first opened the
 * application, also when it restores it or opens it from the list of recent ones.
 */
const openEachLinkOnce = (source) =>
  [
    {
      tag: 'old-link',
      anchor: /super\.onCreate\(null\)/,
      newSrc: `    val isFromHistory = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) intent.data = null`,
    },
    {
      tag: 'new-link',
      anchor: /override fun onCreate/,
      newSrc: `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
    },
  ].reduce(
    (src, change) =>
      CodeGenerator.mergeContents({ src, offset: 0, comment: '//', ...change }).contents,
    source,
  );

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
  withMainActivity(config, (mod) => {
    mod.modResults.contents = openEachLinkOnce(mod.modResults.contents);
    return mod;
  });
  return config;
};
