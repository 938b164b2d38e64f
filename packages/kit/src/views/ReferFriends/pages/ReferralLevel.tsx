export { ReferralLevelPageWrapper as default } from '../level/ReferralLevelPageWrapper'
