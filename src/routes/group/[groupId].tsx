export { GroupScreen as default } from '@/groups/group-screen/group-screen';
