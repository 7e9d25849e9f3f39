export { UnbuiltProfileScreen as default } from '@/shell/unbuilt-screen';
