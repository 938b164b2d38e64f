import { useMemo } from 'react'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EarnRewardEntry } from '@shared/types/earn'
import type { EarnToken } from '@shared/types/earnText'
import { EarnActionIcon } from '../../Staking/components/ProtocolDetails/EarnActionIcon'
import type { EarnPositionMetadata } from './EarnPortfolioInvestment'

type PortfolioRewardActionProps = {
  reward: EarnRewardEntry
  metadata: EarnPositionMetadata
  stakeTag?: string
  /** In which the reward comes, where its row doesn't say. */
  token: EarnToken
}

/** What can be done about one reward. A row knows its own balance, so no other is handed on. */
export function PortfolioRewardAction({ reward, metadata, stakeTag, token }: PortfolioRewardActionProps) {
  const { position, protocol } = metadata
  const context = useMemo(() => {
    const { accountId, indexedAccountId, networkId, symbol, provider, vault } = position
    const { providerDetail } = protocol
    const earnAccount = { accountId, networkId }
    return {
      protocolInfo: { earnAccount, symbol, provider, providerDetail, vault, stakeTag },
      tokenInfo: { networkId, provider, vault, indexedAccountId, token: token.info },
    }
  }, [position, protocol, stakeTag, token])
  const { info, price } = reward.token ?? token
  // A watched address can be looked at, and no more.
  if (accountHelpers.isWatchingAccount({ accountId: position.accountId })) return null
  return (
    <EarnActionIcon
      actionIcon={reward.button}
      title={reward.title?.text}
      token={info}
      price={price}
      {...context}
    />
  )
}
