export { HealthSourcesScreen as default } from '@/steps/health-sources/health-sources-screen';
