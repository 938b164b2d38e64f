/*
 * Loads an account's address and a product's details together, polls them every 15 seconds and
 * derives what the page's actions need. Each result carries the key of the parameters it was
 * loaded for, and one whose key no longer matches is ignored. A matching result yields the context
 * for action icons and decides whether the account can act, while refresh lets others load again
 * after a change.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useEarnAtom } from '@kit/states/jotai/contexts/earn'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { EarnProductQuery } from '@shared/types/earn'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import type { EarnProtocolInfo, EarnTokenInfo } from '../components/ProtocolDetails/earnActionContext'

type ProductOfAccount = EarnProductQuery & { accountId?: string; indexedAccountId?: string }

/** A claim of the whole product would name more than what the row has. */
const hasOwnBalances = ({ portfolios, rewards }: ProtocolDetailsV2Data) =>
  [
    ...(portfolios?.items.flatMap(({ buttons = [] }) => buttons) ?? []),
    ...(rewards?.tokens.map(({ button }) => button) ?? []),
  ].some((button) => button?.data?.balance !== undefined)

/** One product with what an account has in it. Another account's figures are never shown meanwhile. */
export function useEarnProduct(params: ProductOfAccount) {
  const { accountId = '', indexedAccountId, networkId, symbol, provider, vault } = params
  // Keep this in step with the dependency list below. Only refreshTrigger is left out on purpose:
  // a refresh asks for the same product, so the figures already loaded still match and can stay.
  const key = [accountId, indexedAccountId, networkId, symbol, provider, vault].join(' ')
  const [{ refreshTrigger }] = useEarnAtom()
  const { result, isLoading, run } = usePromiseResult(
    async () => {
      const { serviceStaking } = backgroundApiProxy
      const owner = { accountId, indexedAccountId, networkId }
      // The calls run side by side, and Promise.all rejects if either fails, so a result never
      // holds the answer to just one of them.
      const [earnAccount, details] = await Promise.all([
        serviceStaking.getEarnAccount({ ...owner, btcOnlyTaproot: true }),
        serviceStaking.getProtocolDetailsV2({ ...owner, symbol, provider, vault }),
      ])
      return { key, earnAccount, details }
    },
    [accountId, indexedAccountId, networkId, symbol, provider, vault, refreshTrigger],
    {
      watchLoading: true,
      revalidateOnFocus: true,
      revalidateOnReconnect: true,
      pollingInterval: getTimeDurationMs({ seconds: 15 }),
    },
  )
  // After a switch from account A to B, result can still be A's until B's load ends. Its key then
  // differs, and everything derived below becomes undefined.
  const current = result?.key === key ? result : undefined
  const { earnAccount, details } = current ?? {}

  const { protocolInfo, tokenInfo } = useMemo(() => {
    if (!details) return {}
    // The vault named in the server's answer goes before the one in the parameters, and both
    // objects below use the same one.
    const productVault = details.protocol.vault ?? vault
    // The product's claimable amount is included only if no portfolio or reward button has a
    // balance of its own; a single such button is enough to leave it out.
    const info: EarnProtocolInfo = {
      earnAccount: earnAccount ?? undefined,
      symbol,
      provider,
      providerDetail: details.protocol.providerDetail,
      vault: productVault,
      stakeTag: details.stakeTag,
      ...(!hasOwnBalances(details) && { claimable: details.claimable }),
    }
    const token: EarnTokenInfo = {
      networkId,
      provider,
      vault: productVault,
      indexedAccountId,
      token: details.token.info,
    }
    return { protocolInfo: info, tokenInfo: token }
  }, [details, earnAccount, networkId, symbol, provider, vault, indexedAccountId])

  return {
    details,
    /** Null where the wallet has no address on the product's network. */
    earnAccount,
    /** A watched address can be looked at, and no more. */
    canAct:
      Boolean(earnAccount) && !accountHelpers.isWatchingAccount({ accountId: earnAccount?.accountId ?? '' }),
    protocolInfo,
    tokenInfo,
    state: { result: details, isLoading },
    refresh: run,
  }
}
