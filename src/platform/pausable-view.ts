/**
 * While hidden, the children render at low priority and without effects. Unlike React's own `Activity`
 * it leaves them visible, since a screen may still show behind the one in front.
 */
export { ActivityContents as PausableView } from 'expo-router/build/views/ActivityContents';
