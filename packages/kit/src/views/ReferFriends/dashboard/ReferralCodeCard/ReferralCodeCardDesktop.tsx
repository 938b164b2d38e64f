/*
 * Calls `useReferralCodeCard` once and gives its result to both columns, so code and link share
 * one set of texts and handlers. The column layout gets `p={0}` because the container already pads
 * the card; the counts follow below a divider.
 */
import { Card } from '../RewardCard'
import { ResponsiveTwoColumnLayout } from '../shared'
import { CodePart } from './CodePart'
import { LinkPart } from './LinkPart'
import type { ReferralCodeCardProps } from './ReferralCodeCard'
import { ReferredPart } from './ReferredPart'
import { useReferralCodeCard } from './useReferralCodeCard'

export function ReferralCodeCardDesktop({ inviteUrl, inviteCode, referred }: ReferralCodeCardProps) {
  const card = useReferralCodeCard({ inviteUrl, inviteCode })
  return (
    <Card.Container gap="$4" p="$5">
      <ResponsiveTwoColumnLayout
        p={0}
        leftColumn={<CodePart inviteCode={inviteCode} card={card} />}
        rightColumn={<LinkPart inviteUrl={inviteUrl} card={card} />}
      />
      <Card.Divider />
      <ReferredPart referred={referred} label={card.intl.referred} />
    </Card.Container>
  )
}
