/*
 * Asks the staking service what one account has in one product and turns the answer into an
 * investment under a stable key. Deposits and airdrops are separate requests with separate keys,
 * but share one answer shape, so the caller can store either in the same way. A null investment
 * still carries its key, which lets the caller remove what stood there before.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EarnProductParams } from '@shared/routes'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnAccountParam } from '@shared/types/earn'
import type { EarnPortfolioInvestment } from './EarnPortfolioInvestment'
import { createInvestmentKey } from './createInvestmentKey'
import { hasUnpricedDeposit } from './hasUnpricedDeposit'

/** A product, and the account that may have something in it. */
export type EarnPosition = EarnProductParams & EarnAccountParam

/** Null where the account has nothing. */
type Answer = { key: string; investment: EarnPortfolioInvestment | null }

const { serviceStaking } = backgroundApiProxy

const toQuery = ({ accountId, accountAddress, publicKey, networkId, provider, symbol }: EarnPosition) => ({
  accountId,
  accountAddress,
  publicKey,
  networkId,
  provider,
  symbol,
})

/**
 * Unlike the query, this keeps the vault and the indexed account, and leaves out the address and
 * public key.
 */
const toParams = ({ accountId, indexedAccountId, networkId, provider, symbol, vault }: EarnPosition) => ({
  accountId,
  indexedAccountId,
  networkId,
  provider,
  symbol,
  vault,
})

export async function fetchDeposit(position: EarnPosition): Promise<Answer> {
  const key = createInvestmentKey(position)
  const detail = await serviceStaking.fetchInvestmentDetailV2({
    ...toQuery(position),
    vault: position.vault,
  })
  // A total of 0 alone doesn't prove that the account is empty: a token without a price adds
  // nothing to it.
  const hasAny = toDecimal(detail.totalFiatValue).gt(0) || hasUnpricedDeposit(detail)
  if (!hasAny) return { key, investment: null }
  const { protocol, network } = detail
  // Each asset carries its own origin, since merging by provider later mixes assets of several
  // networks and vaults in one list.
  const metadata = { protocol, network, position: toParams(position) }
  const assets = detail.assets.map((asset) => ({ ...asset, metadata }))
  return { key, investment: { ...detail, key, assets, airdropAssets: [] } }
}

export async function fetchAirdrops(position: EarnPosition): Promise<Answer> {
  const key = createInvestmentKey(position, 'airdrop')
  const { protocol, network, assets } = await serviceStaking.fetchAirdropInvestmentDetail(toQuery(position))
  const metadata = { protocol, network, position: toParams(position) }
  const airdropAssets = assets
    .filter(({ airdropAssets: rewards = [] }) => rewards.length > 0)
    .map((asset) => ({ ...asset, metadata }))
  if (airdropAssets.length === 0) return { key, investment: null }
  // Airdrops add nothing to the totals, so they can be summed along with deposits.
  const nothing = { totalFiatValue: '0', earnings24hFiatValue: '0' }
  return { key, investment: { ...nothing, key, protocol, network, assets: [], airdropAssets } }
}
