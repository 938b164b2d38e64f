/*
 * Keeps the list of depositable tokens up to date for one account and settles which of them the
 * form works with. The list is loaded again every 10 seconds, on reconnecting, and when the
 * account or the number of open deposit orders changes. The choice itself lives in a shared atom.
 */
import { useRef } from 'react'
import { usePerpsDepositOrderAtom, usePerpsDepositTokensAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'
import { isEnoughToArrive } from './depositLimits'
import { loadDepositTokens } from './loadDepositTokens'
import { isPerpsDollar } from './perpsDollar'
import type { SelectedPerpsAccount } from './SelectedPerpsAccount'

const pollingInterval = 10_000

/** It costs no swap. */
const isReadyDollar = (token: SwapToken) => isPerpsDollar(token) && isEnoughToArrive(token.balanceParsed)

/** What can be deposited, and which of it was chosen last. */
export function useDepositTokens(account: SelectedPerpsAccount) {
  const [{ currentPerpsDepositSelectedToken }, setChoice] = usePerpsDepositTokensAtom()
  const [{ orders }] = usePerpsDepositOrderAtom()
  const last = useRef<{ owner: string; tokens?: SwapToken[] }>(undefined)
  const { result, run: reload } = usePromiseResult(
    async () => {
      const owner = account.accountId
      // Balances are carried over only for the same owner. Those of another account would
      // otherwise fill the gaps in this one's list.
      const before = last.current?.owner === owner ? last.current.tokens : undefined
      // A failed load keeps the former list. If there was none, tokens stays undefined, which is
      // what hasFailed reports.
      last.current = { owner, tokens: await loadDepositTokens(account, before).catch(() => before) }
      return last.current
    },
    [account.accountId, account.indexedAccountId, orders.length],
    { pollingInterval, revalidateOnReconnect: true },
  )
  // Just after a switch, the result still belongs to the former account. It is ignored, and the
  // form counts as loading.
  const known = result?.owner === account.accountId ? result : undefined
  const tokens = known?.tokens ?? []
  // Looked up in the new list, so the token carries its latest balance and not the one stored with
  // the choice. Where it isn't listed, a dollar balance that is large enough is proposed, then the
  // most valuable token.
  const chosen = tokens.find((token) =>
    equalTokenNoCaseSensitive({ token1: token, token2: currentPerpsDepositSelectedToken }),
  )
  return {
    isLoading: known === undefined,
    hasFailed: known !== undefined && !known.tokens,
    tokens,
    token: chosen ?? tokens.find(isReadyDollar) ?? tokens[0],
    reload,
    choose: (token: SwapToken) =>
      setChoice((state) => ({ ...state, currentPerpsDepositSelectedToken: token })),
  }
}
