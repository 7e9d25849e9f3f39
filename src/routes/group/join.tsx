export { JoinGroupLinkScreen as default } from '@/groups/enter/join-group-link-screen';
