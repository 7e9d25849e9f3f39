const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

const { assignStylesValue, getAppThemeGroup } = AndroidConfig.Styles;
const STYLE = { name: 'OvraText', parent: 'android:Widget.TextView' };

/**
 * Expo config plugin that lays out every text from right to left. Otherwise Android goes by its first
 * letter, whatever its `writingDirection`, and orders a Hebrew sentence that begins with "OVRA" wrongly.
 */
module.exports = function withRightToLeftText(config) {
  return withAndroidStyles(config, (mod) => {
    const set = (parent, name, value) =>
      assignStylesValue(mod.modResults, { add: true, parent, name, value });
    set(STYLE, 'android:textDirection', 'rtl');
    set(getAppThemeGroup(), 'android:textViewStyle', `@style/${STYLE.name}`);
    return mod;
  });
};
