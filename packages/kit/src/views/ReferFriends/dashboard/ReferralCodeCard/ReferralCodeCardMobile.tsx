/*
 * Stacks code, link and counts in one column, with the same parts and the same hook as the wide
 * layout. A change to the props of a shared part has to reach both layouts.
 */
import { Card } from '../RewardCard'
import { CodePart } from './CodePart'
import { LinkPart } from './LinkPart'
import type { ReferralCodeCardProps } from './ReferralCodeCard'
import { ReferredPart } from './ReferredPart'
import { useReferralCodeCard } from './useReferralCodeCard'

export function ReferralCodeCardMobile({ inviteUrl, inviteCode, referred }: ReferralCodeCardProps) {
  const card = useReferralCodeCard({ inviteUrl, inviteCode })
  return (
    <Card.Container gap="$4">
      <CodePart inviteCode={inviteCode} card={card} />
      <LinkPart inviteUrl={inviteUrl} card={card} />
      <Card.Divider />
      <ReferredPart referred={referred} label={card.intl.referred} />
    </Card.Container>
  )
}
