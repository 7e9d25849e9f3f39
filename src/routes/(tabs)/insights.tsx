export { InsightsScreen as default } from '@/insights/period/insights-screen';
