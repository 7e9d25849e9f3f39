/**
 * Updates reach the packages that were built with the same native code. These folders are built into
 * them as well; the number of a release and the commands of developers are not.
 */
module.exports = {
  extraSources: ['modules/ringing-alarms', 'assets/audio'].map((filePath) => ({
    type: 'dir',
    filePath,
    reasons: ['builtIn'],
  })),
  sourceSkips: ['ExpoConfigVersions', 'PackageJsonScriptsAll', 'GitIgnore'],
};
