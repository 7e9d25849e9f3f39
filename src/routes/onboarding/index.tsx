export { OnboardingScreen as default } from '@/profile/onboarding/onboarding-screen';
