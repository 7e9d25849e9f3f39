export { LabTrendsScreen as default } from '@/labs/trends/trends-screen';
