/*
 * Lays out an account's position in one product from what useEarnProduct returns: a card for
 * creating an address where there is none, then the value with its buttons, then portfolios and
 * rewards. The buttons arrive ready made in actions, and refresh goes to the card as onCreated.
 */
import { YStack } from '@components/index'
import type { EarnProductQuery } from '@shared/types/earn'
import { CreateAddressCard } from './CreateAddressCard'
import { PortfolioSection } from './PortfolioSection'
import { SubscriptionSection, type SubscriptionAction } from './SubscriptionSection'
import type { useEarnProduct } from './useEarnProduct'

type PositionPartProps = {
  query: EarnProductQuery
  product: ReturnType<typeof useEarnProduct>
  actions: SubscriptionAction[]
}

/** What the account has in a product, and what it can do about it. */
export function PositionPart({ query, product, actions }: PositionPartProps) {
  const { details, earnAccount, protocolInfo, tokenInfo, refresh } = product
  // Without details there is nothing to lay out, not even the card. The card tests for null
  // strictly, because undefined only means that no account has been loaded yet.
  if (!details) return null
  return (
    <YStack gap="$5">
      {earnAccount === null && <CreateAddressCard networkId={query.networkId} onCreated={refresh} />}
      <SubscriptionSection
        subscriptionValue={details.subscriptionValue}
        badgeTags={details.badgeTags}
        subscriptionActions={actions}
      />
      <PortfolioSection
        portfolios={details.portfolios}
        rewards={details.rewards}
        protocolInfo={protocolInfo}
        tokenInfo={tokenInfo}
      />
    </YStack>
  )
}
