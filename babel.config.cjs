// Screens leave memoization to the React compiler, so code that it would skip fails the build.
const compiler = { panicThreshold: 'all_errors' };

module.exports = (api) => {
  api.cache(true);
  return { presets: [['babel-preset-expo', { 'react-compiler': compiler }]] };
};
