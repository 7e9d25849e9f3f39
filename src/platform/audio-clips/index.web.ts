export { audioClipService as audioClips } from '../pretend-phone';
