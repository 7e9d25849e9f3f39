export { LabTrendsScreen as default } from '@/records/labs/trends/trends-screen';
