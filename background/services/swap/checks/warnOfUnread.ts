import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SwapCall } from '@chains/base/types'
import type { VaultBase } from '@chains/base/VaultBase'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { TriedOrder } from '../../send/preparation/tryOrder'
import { warnOfUntried } from '../../send/preparation/warnOfUntried'
import { refuseUnread } from './comparePoints'

/** What is said of a swap's transaction where neither a trial nor its own words tell all that it does. */
export async function warnOfUnread({
  backgroundApi,
  vault,
  quote: { toTokenInfo: bought, info },
  encodedTx,
  call,
  tried,
  named,
}: {
  backgroundApi: BackgroundApi
  vault: VaultBase
  quote: SwapQuoteResult
  encodedTx: unknown
  call?: SwapCall
  tried?: TriedOrder
  /** Beyond Ethereum's networks. `isRead` where it does nothing that can't be read. */
  named?: { isRead: boolean }
}): Promise<string[]> {
  const { accountId, networkId } = vault
  const { providerName: provider } = info
  const isOnOneNetwork = networkId === bought.networkId
  // Beyond Ethereum's networks, a node's word counts only beside what the transaction itself names.
  const isProven = tried && (named ?? networkHelpers.isEvmNetwork({ networkId }))
  // A token that is traded, such as the wrapped coin, was chosen by the user.
  if (isProven || (call && [call.fromToken, call.toToken].includes(call.target))) return []
  // Payments alone bring nothing, and a trial that fails now may be made to succeed later.
  if (named?.isRead && !(isOnOneNetwork && vault.hasTrials)) return []
  if (call ?? !(await vault.hidesWork({ encodedTx }))) return refuseUnread(provider).warnings
  const text = ETranslations.swap_built_unchecked
  return warnOfUntried({ accountId, networkId, backgroundApi, encodedTx, provider, text })
}
