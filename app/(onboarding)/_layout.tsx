export { OnboardingLayout as default } from '@/lib/wallet/onboarding/OnboardingLayout'
