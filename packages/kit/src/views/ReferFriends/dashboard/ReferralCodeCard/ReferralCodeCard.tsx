/*
 * Picks one of two layouts by screen width and passes the props on unchanged. Crossing the `gtMd`
 * breakpoint changes the component type, so React mounts the other layout afresh.
 */
import { useMedia } from '@components/index'
import type { ReferralSummary } from '@shared/types/referral'
import { ReferralCodeCardDesktop } from './ReferralCodeCardDesktop'
import { ReferralCodeCardMobile } from './ReferralCodeCardMobile'

export type ReferralCodeCardProps = Pick<ReferralSummary, 'inviteUrl' | 'referred'> & { inviteCode: string }

/** What the member hands on to friends. */
export function ReferralCodeCard(props: ReferralCodeCardProps) {
  const { gtMd } = useMedia()
  return gtMd ? <ReferralCodeCardDesktop {...props} /> : <ReferralCodeCardMobile {...props} />
}
