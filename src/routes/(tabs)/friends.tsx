export { FriendsScreen as default } from '@/groups/friends-tab/friends-screen';
