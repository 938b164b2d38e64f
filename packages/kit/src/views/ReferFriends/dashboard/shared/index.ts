export {
  REFERRAL_LINK_POPOVER_WIDTH,
  ReferralLinkPopoverContent,
} from '../ReferralCodeCard/ReferralLinkPopoverContent'
export { FiatValue } from './FiatValue'
export { NoRewardYet } from './NoRewardYet'
export { ResponsiveTwoColumnLayout } from './ResponsiveTwoColumnLayout'
