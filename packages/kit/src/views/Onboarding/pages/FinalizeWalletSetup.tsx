export { default } from '@kit/views/Onboardingv2/pages/FinalizeWalletSetup'
