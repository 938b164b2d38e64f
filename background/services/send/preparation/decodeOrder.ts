import { BigNumber } from 'bignumber.js'
import { findOnlyPayee } from '@chains/base/actions/findOnlyPayee'
import { readOrder } from '@chains/base/actions/readOrder'
import type { BuildDecodedTxParams } from '@chains/base/types'
import type { VaultBase } from '@chains/base/VaultBase'
import { hasEarnOrder } from '@chains/display'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldAddressCase } from '@shared/networks/foldAddressCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { findKnownToken } from '@shared/tokens/knownTokens'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { checkHidesWork } from '../confirmation/checkHidesWork'

type Taken = Pick<DecodedTxTransferInfo, 'symbol' | 'amount' | 'tokenIdOnNetwork' | 'isNative'> & {
  isInfiniteAmount?: boolean
}

/** What returns to the account, as Bitcoin's withdrawals do, isn't paid. */
const listPaid = ({ actions, owner }: DecodedTx): DecodedTxTransferInfo[] =>
  actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn, to }) => !isOwn && to !== owner)

/** By its address, where a token has one. Others are written in many forms. */
async function identify(vault: VaultBase, { isNative, tokenIdOnNetwork: id }: Taken): Promise<string> {
  if (isNative || !id) return ''
  const found = await vault.validateAddress(id).catch(() => undefined)
  return found?.isValid ? found.normalizedAddress : ''
}

/** Counts what is taken off what was ordered. By symbol and amount, as the user reads them, but no namesake for another. */
async function createCounter(vault: VaultBase, ordered: DecodedTx) {
  const read = async (taken: Taken) => ({
    symbol: taken.symbol.toLowerCase(),
    id: await identify(vault, taken),
    amount: toDecimal(taken.amount),
  })
  const left = await Promise.all(listPaid(ordered).map(read))
  /** The part that the order doesn't name, or nothing. */
  return async (taken: Taken): Promise<string | undefined> => {
    const { symbol, id, amount } = await read(taken)
    let rest = amount
    for (const one of left) {
      if (one.symbol !== symbol || (id && one.id && one.id !== id)) continue
      const part = BigNumber.min(rest, one.amount)
      one.amount = one.amount.minus(part)
      rest = rest.minus(part)
    }
    if (rest.lte(0) && !taken.isInfiniteAmount) return undefined
    return rest.isNaN() || taken.isInfiniteAmount ? taken.amount : rest.toFixed()
  }
}

/** Tokens have functions of their own that give all away, by names that nobody knows. Read by what this device knows. */
async function listCalledTokens({
  vault,
  found,
  unsignedTx,
}: {
  vault: VaultBase
  found: DecodedTx
  unsignedTx: UnsignedTx
}): Promise<TokenInfo[]> {
  const { backgroundApi, networkId } = vault
  const calls = found.actions.flatMap(
    ({ unknownAction, functionCall }) => unknownAction ?? functionCall ?? [],
  )
  // Some chains show only the coins that go along.
  const called = (calls.length > 0 ? calls : listPaid(found)).flatMap(({ to }) => to || [])
  const { bought } = readOrder(unsignedTx)
  const fold = (address: string) => foldAddressCase({ networkId, address })
  const addresses = await Promise.all(called.map((address) => vault.normalizeAddress(address)))
  const tokens = await backgroundApi.simpleDb.localTokens.getTokens({
    networkId,
    tokenIdOnNetworkList: [...new Set(addresses)],
  })
  // Shares of a deposit are often tokens of the contract that takes it.
  return tokens.filter(({ address }) =>
    unsignedTx.swapInfo
      ? fold(address) !== fold(bought ?? '')
      : findKnownToken({ networkId, address }) !== undefined,
  )
}

/**
 * Most chains describe a swap or an earn order as it was ordered, whatever its transaction does. A server could have built
 * one that pays more or lets somebody take tokens: that is shown, too, and what nobody can read is told.
 */
export async function decodeOrder({
  vault,
  ...params
}: BuildDecodedTxParams & { vault: VaultBase }): Promise<DecodedTx> {
  const { swapInfo, stakingInfo, ...unsignedTx } = params.unsignedTx
  const ordered = await vault.buildDecodedTx(params)
  const provider = swapInfo?.swapBuildResData.result.info.providerName ?? stakingInfo?.protocol
  // On Ethereum's networks, the vault itself compares order and transaction.
  if (provider === undefined || networkHelpers.isEvmNetwork(vault)) return ordered

  const found = await vault.buildDecodedTx({ ...params, unsignedTx })
  const countUnordered = await createCounter(vault, ordered)
  const unordered: DecodedTxAction[] = []
  for (const payment of listPaid(found)) {
    const amount = await countUnordered(payment)
    if (amount !== undefined) unordered.push(await vault.buildTransferAction({ ...payment, amount }))
  }
  // Some exchanges take what is sold that way.
  for (const action of found.actions) {
    if (action.tokenApprove && (await countUnordered(action.tokenApprove))) unordered.push(action)
  }
  const unnamed = found.actions.filter(({ unknownAction }) => !unknownAction?.takesNoMore)
  const hidesWork = !swapInfo?.isTried && checkHidesWork({ ...found, actions: unnamed }, unsignedTx.encodedTx)
  const called = hidesWork ? await listCalledTokens({ vault, found, unsignedTx: params.unsignedTx }) : []
  const id = swapInfo ? ETranslations.swap_built_unchecked : ETranslations.swap_built_takes_more
  const write = (text: ETranslations, values: Record<string, string> = { provider }) =>
    appLocale.intl.formatMessage({ id: text }, values)
  // Of a swap, its own check says so.
  const isMerePayment = stakingInfo?.send && hasEarnOrder([ordered]) && findOnlyPayee(found.actions)
  const alerts = [
    ...(ordered.txDisplay?.alerts ?? []),
    ...(isMerePayment ? [write(ETranslations.swap_built_pays_address)] : []),
    ...(hidesWork ? [write(id)] : []),
    ...called.map(({ symbol }) =>
      write(ETranslations.swap_built_may_take_all, { amount: cleanTokenSymbol(symbol) }),
    ),
  ]
  return {
    ...ordered,
    actions: [...ordered.actions, ...unordered],
    ...(alerts.length > 0 && { txDisplay: { title: '', components: [], ...ordered.txDisplay, alerts } }),
  }
}
