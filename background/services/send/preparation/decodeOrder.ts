import type { BigNumber } from 'bignumber.js'
import { findOnlyPayee } from '@chains/base/actions/findOnlyPayee'
import type { BuildDecodedTxParams } from '@chains/base/types'
import type { VaultBase } from '@chains/base/VaultBase'
import { hasEarnOrder } from '@chains/display'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { checkHidesWork } from '../confirmation/checkHidesWork'

/** What returns to the account, as Bitcoin's withdrawals do, isn't paid. */
const listPaid = ({ actions, owner }: DecodedTx): DecodedTxTransferInfo[] =>
  actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn, to }) => !isOwn && to !== owner)

/** Of each payment, the part that the order doesn't name. By symbol and amount, as the user reads them. */
function listUnordered(ordered: DecodedTx, found: DecodedTx): DecodedTxTransferInfo[] {
  const left = new Map<string, BigNumber>()
  const change = ({ symbol, amount }: DecodedTxTransferInfo, sign: 1 | -1): BigNumber => {
    const key = symbol.toLowerCase()
    const rest = (left.get(key) ?? toDecimal(0)).plus(toDecimal(amount).times(sign))
    left.set(key, rest.gt(0) ? rest : toDecimal(0))
    return rest
  }
  for (const payment of listPaid(ordered)) change(payment, 1)
  return listPaid(found).flatMap((payment) => {
    const rest = change(payment, -1)
    return rest.gte(0) ? [] : [{ ...payment, amount: rest.isNaN() ? payment.amount : rest.abs().toFixed() }]
  })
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
  const unordered = await Promise.all(listUnordered(ordered, found).map(vault.buildTransferAction))
  const approvals = found.actions.filter(({ tokenApprove }) => tokenApprove)
  const id = swapInfo ? ETranslations.swap_built_unchecked : ETranslations.swap_built_takes_more
  const write = (text: ETranslations) => appLocale.intl.formatMessage({ id: text }, { provider })
  // Swaps need no such warning here: their own check gives it, and refuses payments that bring nothing.
  const isMerePayment = stakingInfo?.send && hasEarnOrder([ordered]) && findOnlyPayee(found.actions)
  const alerts = [
    ...(ordered.txDisplay?.alerts ?? []),
    ...(isMerePayment ? [write(ETranslations.swap_built_pays_address)] : []),
    ...(checkHidesWork(found, unsignedTx.encodedTx) ? [write(id)] : []),
  ]
  return {
    ...ordered,
    actions: [...ordered.actions, ...unordered, ...approvals],
    ...(alerts.length > 0 && { txDisplay: { title: '', components: [], ...ordered.txDisplay, alerts } }),
  }
}
