export { HealthSourcesScreen as default } from '@/settings/health-sources/health-sources-screen';
