// Nobody else remembers what was drawn: what the React compiler would leave out stops the build.
const compiler = { panicThreshold: 'all_errors' };

module.exports = (api) => {
  api.cache(true);
  return { presets: [['babel-preset-expo', { 'react-compiler': compiler }]] };
};
