export { FriendProfileScreen as default } from '@/groups/friend-profile/friend-profile-screen';
