export { GroupSharingScreen as default } from '@/groups/sharing/group-sharing-screen';
